namespace MORV.Client;

/// <summary>A screen for developers that shows a fighter in front of a plain colour, so that it can be cut out of a screenshot.</summary>
public sealed class CombatantGreenScreenUI : Component
{
    [FromLayout] private readonly CharacterRenderPanel? m_characterRender;
    [FromLayout] private readonly CoreImage m_background = null!;

    public static CombatantGreenScreenUI? OpenUI(int combatantTID, Color backgroundColor)
    {
        var screen = UIManager.OpenTracked<CombatantGreenScreenUI>(MORVUISettings.Instance.CombatantGreenScreenUITID);
        screen?.Initialize(combatantTID, backgroundColor);
        return screen;
    }

    /// <summary>Does nothing if the id isn't that of a fighter.</summary>
    public void Initialize(int combatantTID, Color backgroundColor)
    {
        if (AssetCacher.Instance.CacheAsset<CombatantTemplate>(combatantTID) is not { } fighter)
            return;
        m_characterRender?.Initialize(fighter);
        m_background.Color = backgroundColor;
    }
}
