namespace MORV.Client;

/// <summary>Shows the bounty board on the table while its panel is open.</summary>
public sealed class BountyBoardMapDisplay : ActivityMapDisplay<BountyBoardMapAppearanceVisual>
{
    [PublicAPI] public BountyBoardMapAppearanceVisual? BountyBoardMapAppearance => Appearance;

    private static BountyBoardSettings Settings => Session.BountyBoardSettings;

    /// <summary>Opens the display. It closes together with its panel.</summary>
    public static BountyBoardMapDisplay OpenMap()
    {
        var display = new BountyBoardMapDisplay();
        display.Initialize();
        return display;
    }

    public void Initialize() => Open(Settings.BountyBoardMapTID);

    public void CloseBountyBoardMap(bool reopenHomeUI) => Close(reopenHomeUI);

    protected override void InitializeAppearance(BountyBoardMapAppearanceVisual visual)
    {
        EnvironmentRenderStateManager.Instance.PushState(Settings.RenderStateTID, visual);
        visual.Initialize(CloseBountyBoardMap);
    }

    protected override void DestroyAppearance(BountyBoardMapAppearanceVisual visual)
    {
        if (EnvironmentRenderStateManager.ShuttingDown || GameManager.ShuttingDown)
            return;
        base.DestroyAppearance(visual);
        EnvironmentRenderStateManager.Instance.PopState();
        visual.Deinit();
    }
}
