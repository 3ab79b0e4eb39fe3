namespace MORV.Client;

/// <summary>One goblin on the final screen of a visit: its reward, and the multiplier that applied.</summary>
public sealed class LootLagoonCompleteGoblinEntry : Component
{
    private const string LOOT_LAGOON_COMPLETE = "LOOTLAGOONCOMPLETE", SHOW_GOBLIN_TRIGGER = "tShowGoblin";

    [FromLayout] private readonly LootLagoonGoblinEntry m_goblinEntry = null!;
    [FromLayout] private readonly Animator? m_animator;
    [FromLayout] private readonly SceneObject? m_multiplierAnchor, m_noRewardsAnchor;
    [FromLayout] private readonly Label? m_multiplierText;
    [FromLayout] private readonly DisplayInfoListVisual? m_rewardAnchor;

    public void Initialize(LootLagoonActivityTemplate lagoon, EncounterCardTemplate? encounter, SKUAmount reward, int goblinIndex)
    {
        var fallen = Session.ActivitySaveData.LootLagoonDefeatedGoblinIndexes.ToList();
        var place = fallen.IndexOf(goblinIndex);
        m_goblinEntry.Initialize(encounter, reward, goblinIndex, overrideClickAction: null);
        m_goblinEntry.SetDead(place >= 0);
        m_multiplierAnchor?.IsActive = place >= 0;
        m_noRewardsAnchor?.IsActive = place < 0;
        m_rewardAnchor?.Clear();
        if (place < 0)
            return;
        m_multiplierText?.SetMadlibArgs("AMT", lagoon.GetLootScaler(place));
        CreateRewardEntry(new SKUAmount(reward.ID, lagoon.GetScaledAmount(reward.Amount, place)));
    }

    public void ShowGoblin() => m_animator?.SetTrigger(SHOW_GOBLIN_TRIGGER);

    public void CreateRewardEntry(SKUAmount amount)
    {
        if (LootLagoonHelpers.GetDisplayInfo(amount) is not { } info)
            return;
        info.BalanceDisplay = BalanceDisplayType.On;
        m_rewardAnchor?.Initialize([info], LOOT_LAGOON_COMPLETE);
    }
}
