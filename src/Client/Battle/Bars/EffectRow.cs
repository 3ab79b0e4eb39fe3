namespace MORV.Client;

/// <summary>A row of icons for a fighter's effects, with the number of those that don't fit.</summary>
public sealed class EffectRow : EntryListElement
{
    [FromLayout] private readonly int m_entryTID;
    [FromLayout] private readonly int m_maxAugments = 5;

    /// <summary>The layout for tricks, which are shown before the effects. Only set for bosses.</summary>
    [FromLayout] private readonly int m_trickEntryTID;

    [FromLayout] private readonly Label m_moreAugmentsText = null!;

    public void Show(CombatantInstance fighter)
    {
        ClearEntries();
        var visible = fighter.VisibleAugments();

        // A trick may have several parts, which get a single icon. A trick that is under way is left out, because it is also an effect with
        // the same picture.
        var tricks = m_trickEntryTID == tid.NULL ? []
            : Trick.Of(fighter).Where(static trick => !trick.IsOver).DistinctBy(static trick => trick.Appearance?.SpriteTID)
                .Where(trick => !visible.Exists(effect => effect.Template.Appearance?.SpriteTID == trick.Appearance?.SpriteTID)).ToList();
        tricks.ForEach(trick => AddEntry<TrickSign>(m_trickEntryTID)?.Show(trick));

        var room = m_maxAugments - tricks.Count;
        foreach (var augment in visible.Take(room))
            AddEntry<AugmentEntry>(m_entryTID)?.Initialize(new AugmentEntry.EntryInitData(augment));

        m_moreAugmentsText.Owner.IsActive = visible.Count > room;
        m_moreAugmentsText.Owner.SiblingIndex = int.MaxValue;
        m_moreAugmentsText.SetText("BATTLE_FLOAT_GAIN", MadlibBlock.With("AMT", visible.Count - room));
    }
}
