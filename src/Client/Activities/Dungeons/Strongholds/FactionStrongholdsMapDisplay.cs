namespace MORV.Client;

/// <summary>The halls on the table, while the player is in front of them.</summary>
public sealed class FactionStrongholdsMapDisplay : ActivityMapDisplay<FactionStrongholdsMapAppearanceVisual>
{
    public FactionStrongholdsMapAppearanceVisual? FactionStrongholdsMapAppearance => Appearance;

    /// <summary>It closes with its panel.</summary>
    /// <param name="targetTID">A stronghold whose levels are shown at once; 0: none.</param>
    public static FactionStrongholdsMapDisplay OpenMap(int targetTID = tid.NULL)
    {
        var display = new FactionStrongholdsMapDisplay();
        display.Initialize(targetTID);
        return display;
    }

    public void Initialize(int targetTID)
    {
        Open(Session.BoardSettings.m_factionStrongholdsMapTID);
        if (Session.Loader.LoadAsset<DungeonTemplate>(targetTID) is { } target && target.EntryAllowed(Session, Session.UtcNow))
            target.OpenDifficultySelectionUI();
    }

    public void CloseFactionStrongholdsMap(bool reopenHomeUI) => Close(reopenHomeUI);

    protected override void InitializeAppearance(FactionStrongholdsMapAppearanceVisual visual) => visual.Initialize(CloseFactionStrongholdsMap);

    protected override void DestroyAppearance(FactionStrongholdsMapAppearanceVisual visual)
    {
        base.DestroyAppearance(visual);
        visual.Deinit();
    }
}
