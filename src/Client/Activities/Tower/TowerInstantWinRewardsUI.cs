namespace MORV.Client;

/// <summary>Shows how many talent points each hero has received for a tower section or a battle that was won without fighting.</summary>
public sealed class TowerInstantWinRewardsUI : RewardsUI
{
    [FromLayout, TemplateIDField] private readonly int m_rewardEntryTID;
    [FromLayout] private readonly EntryListElement m_entryList = null!;

    /// <param name="combatants">The heroes' inventory ids.</param>
    /// <param name="displayInfos">What each hero has received, or null for nothing.</param>
    /// <returns>Null if there is nothing to show.</returns>
    public static TowerInstantWinRewardsUI? OpenUI(
        IReadOnlyList<string> combatants, IReadOnlyList<DisplayInfo?> displayInfos, int talentDescriptorTID, Action? onClose)
    {
        var screen = displayInfos.Count == 0 || GameManager.ShuttingDown
            ? null
            : UIManager.OpenTracked<TowerInstantWinRewardsUI>(MORVUISettings.Instance.TowerInstantWinRewardsUITID);
        screen?.Initialize(combatants, displayInfos, talentDescriptorTID, onClose);
        return screen;
    }

    private void Initialize(
        IReadOnlyList<string> combatants, IReadOnlyList<DisplayInfo?> displayInfos, int talentDescriptorTID, Action? onClose)
    {
        Initialize([], Type.Treasure, onClose);
        m_entryList.ClearEntries();
        foreach (var (id, gain) in combatants.Zip(displayInfos))
        {
            if (Session.GetCombatantSaveData(id) is { } hero)
                m_entryList.AddEntry<CharacterWithCurrencyDisplayEntry>(m_rewardEntryTID)?.Initialize(hero.CombatantTID, gain, talentDescriptorTID);
        }
    }
}
