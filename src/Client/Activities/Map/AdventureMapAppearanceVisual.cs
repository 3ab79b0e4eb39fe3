namespace MORV.Client;

/// <summary>The table of the map: a token for each place, the paths between them, and the player's figure.</summary>
public sealed class AdventureMapAppearanceVisual : AppearanceVisual
{
    private readonly LitTable m_table = null!;
    private readonly List<AdventureMapTokenApperanceVisual> m_mapTokens = [];
    private readonly SceneObject m_player = null!;
    private readonly Vector3 m_lampMiddle;
    private readonly float m_lampReach = 1;

    public BaseCamera Camera => field ??= Owner.GetBelow<BaseCamera>(inactiveToo: true)!;

    /// <summary>In the order of the map's nodes.</summary>
    public IReadOnlyList<AdventureMapTokenApperanceVisual> Tokens => m_mapTokens;

    /// <param name="index">Of a token; -1 takes the figure off the table.</param>
    public void StandPlayerOn(int index)
    {
        m_player.IsActive = index != -1;
        if (index != -1)
            m_player.Position = m_mapTokens[index].Owner.Position;
    }

    protected override void OnCreated()
    {
        foreach (var (token, next) in m_mapTokens.Zip(m_mapTokens.Skip(1)))
            token.InitPath(next.Owner.Position);

        var session = GameManager.Session;
        var hero = session.Loader.LoadAsset<CombatantTemplate>(session.UserSaveData.OverrideModelCombatantTID);
        PaperFigure.Stand(m_player.Children[0], AssetFactory.Instance.FindAssetPath(hero?.Appearance?.SpriteTID ?? tid.NULL) ?? "");
    }

    protected override void OnStarted()
    {
        m_table.Aim(m_lampMiddle, m_lampReach);
        Camera.LimitToPresentView();
    }
}
