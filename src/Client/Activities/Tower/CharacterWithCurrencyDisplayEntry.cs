namespace MORV.Client;

/// <summary>One of the player's heroes, with what they received below.</summary>
public sealed class CharacterWithCurrencyDisplayEntry : Component
{
    [FromLayout] private readonly SceneObject m_characterAnchor = null!, m_currencyDisplayAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_playerCharacterEntryTID;

    private CharacterEntry? m_characterEntry;
    private EntryVisual? m_currencyEntry;

    /// <param name="currencyDisplay">Null if the hero received nothing.</param>
    /// <param name="additionalDescriptorTID">A tier of talent points. The hero is marked if they have all of them.</param>
    public void Initialize(int characterTID, DisplayInfo? currencyDisplay, int additionalDescriptorTID)
    {
        Clear();
        ShowHero(characterTID, additionalDescriptorTID);
        if (currencyDisplay is not MORVDisplayInfo gain)
            return;
        m_currencyEntry = Show<EntryVisual>(gain.GetScaledEntryTID(), m_currencyDisplayAnchor);
        m_currencyEntry?.Initialize(gain, nameof(CharacterWithCurrencyDisplayEntry));
    }

    protected override void OnDeactivated() => Clear();

    private static T? Show<T>(int layoutTID, SceneObject anchor) where T : Component
    {
        var visual = GameObjectPool.GetFromPool<T>(layoutTID, anchor);
        visual?.Owner.Box.FullReset();
        visual?.Owner.IsActive = true;
        return visual;
    }

    private void ShowHero(int characterTID, int additionalDescriptorTID)
    {
        if (Session.GetCombatantSaveDataByTID(characterTID) is not { } hero
            || hero.GetTemplate(Session.Loader)?.Appearance is not CombatantAppearance looks)
            return;

        var hidden = CharacterEntryUIElementsFlagsHelpers.FromBools(false, false, hideAlerts: true, hideHealth: true, false);
        var own = looks.m_overrideCharacterSelectEntry;
        m_characterEntry = Show<CharacterEntry>(own != tid.NULL ? own : m_playerCharacterEntryTID, m_characterAnchor);
        m_characterEntry?.Initialize(new(hero, hideFlags: hidden, additionalDescriptorInfo: additionalDescriptorTID), clickedEvent: null);
    }

    private void Clear()
    {
        GameObjectPool.ReleaseToPool(m_characterEntry);
        GameObjectPool.ReleaseToPool(m_currencyEntry);
        m_characterEntry = null;
        m_currencyEntry = null;
    }
}
