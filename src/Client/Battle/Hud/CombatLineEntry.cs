namespace MORV.Client;

/// <summary>One fighter in the order of turns, with their first effects. A click opens all details.</summary>
public sealed class CombatLineEntry : Component
{
    [FromLayout] private readonly CharacterEntry m_characterEntry = null!;
    [FromLayout] private readonly EntryListElement m_augmentAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_augmentEntryTID;
    [FromLayout] private readonly int m_maxAugments = 3;

    public void Initialize(CombatantInstance fighter, bool isActive)
    {
        const CharacterEntryUIElementsFlags hidden = CharacterEntryUIElementsFlags.HideLevel | CharacterEntryUIElementsFlags.HideShard
            | CharacterEntryUIElementsFlags.HideAlerts | CharacterEntryUIElementsFlags.HideHealth | CharacterEntryUIElementsFlags.HideElement;
        m_characterEntry.Initialize(new(fighter, hideFlags: hidden), InCombatCharacterInspectorUI.OpenUI);
        m_augmentAnchor.ClearEntries();
        foreach (var augment in fighter.VisibleAugments().Take(m_maxAugments))
            m_augmentAnchor.AddEntry<AugmentEntry>(m_augmentEntryTID)?.Initialize(new AugmentEntry.EntryInitData(augment));
        var animator = Owner.Get<Animator>();
        animator?.SetBool("bActive", isActive);
        animator?.SetBool("bPlayerTeam", fighter.CurrentTeam == CombatTeamID.Player);
        // Otherwise an enemy would have an ally's frame for one frame, each time the row is created.
        animator?.Evaluate(0);
    }
}
