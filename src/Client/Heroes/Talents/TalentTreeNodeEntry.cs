using System.Globalization;

namespace MORV.Client;

/// <summary>A talent as a button of its tree: brass if the hero has it, bone if it can be bought next, otherwise a chalk mark.</summary>
public sealed class TalentTreeNodeEntry : Component
{
    internal const string LOCKED_BOOL = "bLocked", ACTIVE_BOOL = "bActive";

    [FromLayout] private readonly Image m_icon = null!;

    /// <summary>Lets the tutorial find the button by the talent's id.</summary>
    [FromLayout] private readonly NamedObject? m_tutorialObject;

    /// <summary>The seams that lead on from this node, in the order of its edges.</summary>
    private readonly List<Animator> m_pathAnimators = [];

    private TalentTemplate? m_talentTemplate;
    private Action<int>? m_onEntryClicked;

    /// <summary>The node's index in its tree. -1 if it is shown outside a tree.</summary>
    public int NodeIndex { get; private set; } = MORVConsts.INVALID_INDEX;

    public Box? ObjectTransform => Owner.Box;

    private Animator? Animator => Owner.Get<Animator>();

    /// <param name="onClicked">Null if the entry is only a picture.</param>
    public void Initialize(
        TalentTreeTemplate.TalentGraphNode node, Action<int>? onClicked, int nodeIndex, IEnumerable<Animator>? pathAnimators)
    {
        m_onEntryClicked = onClicked;
        NodeIndex = nodeIndex;
        Owner.Name = $"node-{nodeIndex}";
        m_pathAnimators.AddRange(pathAnimators ?? []);
        m_talentTemplate = Session.Loader.LoadAsset<TalentTemplate>(node.m_talentTID);
        if (m_talentTemplate?.Appearance is not { } appearance)
            return;

        // A talent's normal picture is a symbol on a tile; the button shows only the symbol.
        m_icon.Style = $"icon {Path.GetFileName(AssetFactory.Instance.FindAssetPath(appearance.SpriteTID))}";
        m_tutorialObject?.NamePostfix = m_talentTemplate.TID.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Marks the talent as owned by the hero.</summary>
    public void SetAsActiveNode()
    {
        UIUtils.SetBool(Animator, LOCKED_BOOL, false);
        UIUtils.SetBool(Animator, ACTIVE_BOOL, true);
        m_pathAnimators.ForEach(path => path.SetBool(LOCKED_BOOL, false));
    }

    /// <summary>Marks a node that a seam from an owned talent leads to.</summary>
    /// <param name="value">Whether the talent can be bought next.</param>
    public void SetAsLeafNode(bool value) => UIUtils.SetBool(Animator, LOCKED_BOOL, !value);

    public void SetEdgeAsActive(int index) => UIUtils.SetBool(m_pathAnimators.ElementAtOrDefault(index), ACTIVE_BOOL, true);

    public void SetEdgeAsLocked(int index) => UIUtils.SetBool(m_pathAnimators.ElementAtOrDefault(index), LOCKED_BOOL, true);

    [FromLayout]
    public void OnEntryClicked() => m_onEntryClicked?.Invoke(NodeIndex);

    protected override void OnDeactivated() => m_pathAnimators.Clear();
}
