using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>A talent as a button: brass when it is sewn in, bone when it could be next, else a chalk mark. Great ones are larger.</summary>
public sealed class TalentTreeNodeEntry : Component
{
    private readonly Image m_button = null!, m_icon = null!;
    private readonly SceneObject m_chosenAnchor = null!;
    private readonly List<Image> m_tierPips = [];
    private readonly float m_statSize, m_tierSize;

    private TalentNode? m_node;
    private Action<TalentNode>? m_onEntryClicked;
    private PlayerDataResponseStatus? m_status;

    public bool IsOwned => m_status == TalentAlreadyOwned;

    /// <summary>Only stars or thread may still be missing.</summary>
    public bool IsNext => m_status is None or CantAfford or TalentFailedCombatantRankRequirement;

    /// <param name="onClicked">Null: it is only a picture.</param>
    public void Initialize(TalentNode node, Action<TalentNode>? onClicked)
    {
        (m_node, m_onEntryClicked, m_status, Owner.Name) = (node, onClicked, null, $"node-{node.Index}");
        Owner.Box!.SizeDelta = new(node.TierNumber > 0 ? m_tierSize : m_statSize);

        // A talent's picture is a sign on a tile; a button bears the sign alone.
        m_icon.Style = $"icon {Path.GetFileName(AssetFactory.Instance.FindAssetPath(node.Talent.Appearance?.SpriteTID ?? 0))}";
        foreach (var (index, pip) in m_tierPips.Index())
            pip.Owner.IsActive = onClicked is not null && index < node.TierNumber;
    }

    public void Show(PlayerDataResponseStatus status, bool isChosen)
    {
        if (status == TalentAlreadyOwned && m_status is not (null or TalentAlreadyOwned))
            Owner.Get<Animator>()!.SetTrigger("tCollect");
        (m_status, m_chosenAnchor.IsActive) = (status, isChosen);

        // Outside a tree there is no cloth that chalk would show on.
        var isSolid = IsOwned || IsNext || m_onEntryClicked is null;
        m_button.Style = isSolid ? "stud" : "chalk";
        m_button.Color = Theme.Color(IsOwned ? "paint.brass" : "paper");
        m_icon.Color = isSolid ? Theme.Color("ink") : Theme.Color("cream") with { A = 0.55f };
        m_tierPips.ForEach(pip => pip.Color = Theme.Color(isSolid ? "brassLight" : "creamFaint"));
    }

    private void OnEntryClicked() => m_onEntryClicked?.Invoke(m_node!);
}
