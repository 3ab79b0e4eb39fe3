namespace MORV.Client;

/// <summary>What one goblin sits on.</summary>
public sealed class LootLagoonGoblinInspectorUI : Component
{
    private const string INV_ITEM_UI_MARKER = "LootLagoonGoblinInspectorUI";

    private readonly DisplayInfoListVisual? m_rewardAnchor;
    private readonly Label? m_nameText;

    /// <summary>For one that has fallen, what it has paid; for the others, what they would pay now.</summary>
    /// <param name="reward">Of the first who falls.</param>
    public static void OpenUI(int inspectorUITID, EncounterCardTemplate? encounter, SKUAmount? reward, int goblinIndex)
    {
        if (reward is not null && Session.CurrentGameMode is LootLagoonActivityTemplate lagoon)
        {
            var fallenBefore = Session.ActivitySaveData.LootLagoonDefeatedGoblinIndexes.TakeWhile(fallen => fallen != goblinIndex).Count();
            reward = new(reward.ID, lagoon.GetScaledAmount(reward.Amount, fallenBefore));
        }
        UIManager.OpenTracked<LootLagoonGoblinInspectorUI>(inspectorUITID)?.Initialize(encounter, reward);
    }

    /// <param name="reward">Null: only whose it would be.</param>
    public void Initialize(EncounterCardTemplate? encounter, SKUAmount? reward)
    {
        m_nameText?.SetText(encounter?.Appearance?.Name);
        m_rewardAnchor?.Initialize(LootLagoonHelpers.GetDisplayInfo(reward) is { } info ? [info] : Array.Empty<DisplayInfo>(), INV_ITEM_UI_MARKER);
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
