namespace MORV.Client;

/// <summary>For the developer: a fighter before one plain colour, to be cut out of a picture.</summary>
public sealed class CombatantGreenScreenUI : Component
{
    private readonly CharacterRenderPanel? m_characterRender;
    private readonly CoreImage m_background = null!;

    public static CombatantGreenScreenUI? OpenUI(int combatantTID, Color backgroundColor)
    {
        var screen = UIManager.OpenTracked<CombatantGreenScreenUI>(MORVUISettings.Instance.m_combatantGreenScreenUITID);
        screen?.Initialize(combatantTID, backgroundColor);
        return screen;
    }

    /// <summary>An id that is no fighter's changes nothing.</summary>
    public void Initialize(int combatantTID, Color backgroundColor)
    {
        if (AssetCacher.Instance.CacheAsset<CombatantTemplate>(combatantTID) is not { } fighter)
            return;
        m_characterRender?.Initialize(fighter);
        m_background.Color = backgroundColor;
    }
}
