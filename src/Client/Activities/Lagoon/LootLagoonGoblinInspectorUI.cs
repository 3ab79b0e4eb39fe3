namespace MORV.Client;

/// <summary>Shows the reward of one goblin.</summary>
public sealed class LootLagoonGoblinInspectorUI : Component
{
    private const string INV_ITEM_UI_MARKER = "LootLagoonGoblinInspectorUI";

    [FromLayout] private readonly DisplayInfoListVisual? m_rewardAnchor;
    [FromLayout] private readonly Label? m_nameText;

    /// <summary>Opens the screen. For a defeated goblin it shows what the player has received, for others what they would receive now.</summary>
    /// <param name="reward">The reward without the multiplier.</param>
    public static void OpenUI(int inspectorUITID, EncounterCardTemplate? encounter, SKUAmount? reward, int goblinIndex)
    {
        if (reward is not null && Session.CurrentGameMode is LootLagoonActivityTemplate lagoon)
        {
            var fallenBefore = Session.ActivitySaveData.LootLagoonDefeatedGoblinIndexes.TakeWhile(fallen => fallen != goblinIndex).Count();
            reward = new(reward.ID, lagoon.GetScaledAmount(reward.Amount, fallenBefore));
        }
        UIManager.OpenTracked<LootLagoonGoblinInspectorUI>(inspectorUITID)?.Initialize(encounter, reward);
    }

    /// <param name="reward">If null, only the name is shown.</param>
    public void Initialize(EncounterCardTemplate? encounter, SKUAmount? reward)
    {
        m_nameText?.SetText(encounter?.Appearance?.Name);
        m_rewardAnchor?.Initialize(LootLagoonHelpers.GetDisplayInfo(reward) is { } info ? [info] : Array.Empty<DisplayInfo>(), INV_ITEM_UI_MARKER);
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
