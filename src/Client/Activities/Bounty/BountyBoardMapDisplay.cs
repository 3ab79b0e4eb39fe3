namespace MORV.Client;

/// <summary>The notice board on the table, while the player is in front of it.</summary>
public sealed class BountyBoardMapDisplay
{
    private BountyBoardMapAppearanceVisual? m_appearance;

    public BountyBoardMapAppearanceVisual? BountyBoardMapAppearance => m_appearance.OrNone();

    private static BountyBoardSettings Settings => Session.BountyBoardSettings;

    /// <summary>It closes with its panel.</summary>
    public static BountyBoardMapDisplay OpenMap()
    {
        var display = new BountyBoardMapDisplay();
        display.Initialize();
        return display;
    }

    public void Initialize()
    {
        CreateAppearance();
        UIVignette.Toggle(false);
    }

    public void Deinit()
    {
        DestroyAppearance();
        UIVignette.Toggle(true);
    }

    public void CloseBountyBoardMap(bool reopenHomeUI)
    {
        if (UIManager.ShuttingDown)
            return;
        Deinit();
        if (reopenHomeUI)
            HomeUI.OpenUI();
    }

    private void CreateAppearance()
    {
        if (BountyBoardMapAppearance is not null)
            return;
        m_appearance = GameObjectPool.GetFromPool<BountyBoardMapAppearanceVisual>(Settings.BountyBoardMapTID);
        if (m_appearance is null)
            return;
        m_appearance.Owner.ResetPlacement();
        m_appearance.Owner.IsActive = true;
        EnvironmentRenderStateManager.Instance.PushState(Settings.RenderStateTID, m_appearance);
        m_appearance.Initialize(CloseBountyBoardMap);
    }

    private void DestroyAppearance()
    {
        if (BountyBoardMapAppearance is not { } board || EnvironmentRenderStateManager.ShuttingDown || GameManager.ShuttingDown)
            return;
        m_appearance = null;
        EnvironmentRenderStateManager.Instance.PopState();
        board.Deinit();
    }
}
