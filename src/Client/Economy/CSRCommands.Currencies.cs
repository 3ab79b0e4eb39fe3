namespace MORV.Client;

// The player's balances, and when those refill that do so by themselves.
public sealed partial class CSRCommands
{
    private static IEnumerable<CSRParameterValue> CurrencyTypesByName() =>
        Session.ItemFactory.AllCreators.OfType<CurrencyCreator>().Where(currency => currency.ProductID != "")
            .Select(currency => new CSRParameterValue(currency.ProductID, $"{currency.DebugName} ({currency.ProductID})", currency.ProductID));

    /// <summary>For commands that give the player something.</summary>
    private static void ShowRewards(InventoryModifyingResponseMessage answer) => ShowRewards(answer, null, "");

    /// <param name="onClose">Not called if there is nothing to show.</param>
    /// <param name="data">A line below the rewards, as it stands.</param>
    private static void ShowRewards(InventoryModifyingResponseMessage answer, Action? onClose, string data)
    {
        List<DisplayInfo> rewards = [];
        answer.GetDisplayInfos(Session, rewards);
        RewardsUI.OpenUI(rewards, RewardsUI.Type.Treasure, onClose)?.ShowDisplayData(data);
    }
}
