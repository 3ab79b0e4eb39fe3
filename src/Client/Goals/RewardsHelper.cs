namespace MORV.Client;

public static class RewardsHelper
{
    public static bool HasStoredAny(IEnumerable<DisplayInfo> rewards) =>
        rewards.OfType<MORVDisplayInfo>().Any(info => info.Overlay == EntryOverlay.Storage);

    /// <summary>
    /// Returns the first loot box. A box whose tables have only one row is named after its contents, such as "A Plain weapon", and doesn't
    /// count as a box for the player.
    /// </summary>
    public static MORVDisplayInfo? FindBox(IEnumerable<DisplayInfo> rewards) => rewards.OfType<MORVDisplayInfo>()
        .FirstOrDefault(reward => reward.OriginalObject is LootBoxBase box && box.LootEntries.Sum(entry => entry?.RowCount) > 1);

    /// <returns>"Silver Box", or "Silver Box ×2".</returns>
    public static string NameWithAmount(string? name, int amount) => amount > 1
        ? $"{name} {new LocalizationText("CURRENCY_TIMES_AMOUNT").GetStringWithFormat(MadlibBlock.With("AMT", amount))}"
        : name ?? "";

    /// <summary>Returns what an answer has granted, for a reward screen.</summary>
    /// <param name="source">
    /// Includes only what was granted for this reason; null for everything except the rewards of a new player level, which has its own page.
    /// </param>
    public static List<DisplayInfo> GetRewards(this InventoryModifyingResponseMessage answer, string? source = null)
    {
        List<DisplayInfo> rewards = [];
        answer.GetDisplayInfos(Session, rewards, null,
            mod => source is null ? mod.Source != AccountingHelpers.PLAYER_LEVEL_PROGRESSION : mod.Source == source);
        return rewards;
    }

    /// <summary>When something goes to storage for the first time, explains to the player what that is. Not during a tutorial.</summary>
    public static void CheckForStorageHowItWorks(IEnumerable<DisplayInfo> displayInfos)
    {
        var saveData = SaveDataManager.Instance;
        if (saveData.StorageHowItWorksSeen || ITutorialService.IsTeaching
            || !HasStoredAny(displayInfos))
            return;

        HowItWorksUI.OpenUI(MORVUISettings.Instance.StorageHowItWorksUITID);
        saveData.StorageHowItWorksSeen = true;
    }

    /// <summary>Shows a reward screen with the things that went to storage. Use it if everything else flies to the bag without a screen.</summary>
    public static void ShowStored(InventoryModifyingResponseMessage answer)
    {
        List<DisplayInfo> rewards = [];
        answer.StorageMods?.GetDisplayInfos(Session, rewards);
        RewardsUI.OpenUI(rewards.OfType<MORVDisplayInfo>().Where(info => info.Overlay == EntryOverlay.Storage));
    }
}
