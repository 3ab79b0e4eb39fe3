namespace MORV.Client;

/// <summary>The halls on the table, while the player is in front of them.</summary>
public sealed class FactionStrongholdsMapDisplay
{
    private FactionStrongholdsMapAppearanceVisual? m_appearance;

    public FactionStrongholdsMapAppearanceVisual? FactionStrongholdsMapAppearance => m_appearance.OrNone();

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
        CreateAppearance();
        UIVignette.Toggle(false);
        if (Session.Loader.LoadAsset<DungeonTemplate>(targetTID) is { } target && target.EntryAllowed(Session, Session.UtcNow))
            target.OpenDifficultySelectionUI();
    }

    public void Deinit()
    {
        DestroyAppearance();
        UIVignette.Toggle(true);
    }

    public void CloseFactionStrongholdsMap(bool reopenHomeUI)
    {
        if (UIManager.ShuttingDown)
            return;
        Deinit();
        if (reopenHomeUI)
            HomeUI.OpenUI();
    }

    private void CreateAppearance()
    {
        if (FactionStrongholdsMapAppearance is not null)
            return;
        m_appearance = GameObjectPool.GetFromPool<FactionStrongholdsMapAppearanceVisual>(Session.BoardSettings.m_factionStrongholdsMapTID);
        if (m_appearance is null)
            return;
        m_appearance.Owner.ResetPlacement();
        m_appearance.Owner.IsActive = true;
        m_appearance.Initialize(CloseFactionStrongholdsMap);
    }

    private void DestroyAppearance()
    {
        var map = FactionStrongholdsMapAppearance;
        m_appearance = null;
        map?.Deinit();
    }
}
