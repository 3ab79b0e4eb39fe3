namespace MORV.Client;

/// <summary>The effects that a fighter carries, as small signs; those that don't fit are counted.</summary>
public sealed class EffectRow : EntryListElement
{
    private readonly int m_entryTID;
    private readonly int m_maxAugments = 5;
    private readonly Label m_moreAugmentsText = null!;

    public void Show(CombatantInstance fighter)
    {
        ClearEntries();
        var visible = fighter.VisibleAugments();
        foreach (var augment in visible.Take(m_maxAugments))
            AddEntry<AugmentEntry>(m_entryTID)?.Initialize(new AugmentEntry.EntryInitData(augment));

        m_moreAugmentsText.Owner.IsActive = visible.Count > m_maxAugments;
        m_moreAugmentsText.Owner.SiblingIndex = int.MaxValue;
        m_moreAugmentsText.SetText("BATTLE_FLOAT_GAIN", MadlibBlock.With("AMT", visible.Count - m_maxAugments));
    }
}
