namespace MORV.Client;

/// <summary>What a portal's summonings bring, with their chances, and what its full meter brings.</summary>
public sealed class SummoningInfoUI : Component
{
    [TemplateIDField] private readonly int m_noteTID;
    private readonly EntryListElement m_notes = null!;

    public static void OpenUI(SummoningTemplate portal) => UIManager.OpenTracked<SummoningInfoUI>(portal.m_infoUITID)?.Initialize(portal);

    private void Initialize(SummoningTemplate portal)
    {
        m_notes.ClearEntries();
        foreach (var reward in portal.CostRewardsSet.SelectMany(offer => offer.m_rewards).DistinctBy(reward => reward.ID))
            AddNote(reward, "SUMMON_EVERY_LETTER");
        if (portal.m_pityMeterMaxValue > 0)
            AddNote(portal.m_pityMeterReward!, "SUMMON_EVERY_SO_MANY");

        void AddNote(SKUAmount reward, LocalizationText when)
        {
            if (reward.Unopened() is { } info)
                m_notes.AddEntry<FighterNote>(m_noteTID)?.Initialize(
                    info.SpriteTID, info.Name, () => when.GetStringWithFormat(MadlibBlock.With("MAX", portal.m_pityMeterMaxValue)),
                    () => info.Description?.Text);
        }
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
