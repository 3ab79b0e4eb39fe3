namespace MORV.Client;

public static class RewardsHelper
{
    /// <summary>Under which counters leave out what the player hasn't collected.</summary>
    internal const string TRAVEL_REASON = "shown_rewards";

    public static bool HasStoredAny(IEnumerable<DisplayInfo> rewards) =>
        rewards.OfType<MORVDisplayInfo>().Any(info => info.Overlay == EntryOverlay.Storage);

    /// <summary>The first box. What draws from one row only is called after that, "A Plain weapon", and is no box to the player.</summary>
    public static MORVDisplayInfo? FindBox(IEnumerable<DisplayInfo> rewards) => rewards.OfType<MORVDisplayInfo>()
        .FirstOrDefault(reward => reward.OriginalObject is LootBoxBase box && box.LootEntries.Sum(entry => entry.m_table.Count) > 1);

    /// <returns>"Silver Box", or "Silver Box ×2".</returns>
    public static string NameWithAmount(string? name, int amount) => amount > 1
        ? $"{name} {new LocalizationText("CURRENCY_TIMES_AMOUNT").GetStringWithFormat(MadlibBlock.With("AMT", amount))}"
        : name ?? "";

    /// <summary>What an answer has granted, for a reward screen: each currency once, however many parts it was paid in.</summary>
    /// <param name="source">Only what was granted for this; null: all.</param>
    public static List<DisplayInfo> GetRewards(this InventoryModifyingResponseMessage answer, string? source = null)
    {
        List<DisplayInfo> rewards = [];
        answer.GetDisplayInfos(Session, rewards, null, source is null ? null : mod => mod.Source == source);
        AddUp(rewards);
        return rewards;
    }

    /// <summary>The parts of a currency, or of an experience, become one entry. What has a mark of its own, such as a bonus, stays apart.</summary>
    public static void AddUp(List<DisplayInfo> rewards)
    {
        Dictionary<(ICreatesDisplayInfo, EntryOverlay, BalanceDisplayType), MORVDisplayInfo> sums = [];
        rewards.RemoveAll(info =>
        {
            if (info is not MORVDisplayInfo part || !IsCounted(part))
                return false;
            var kind = (part.OriginalObject!, part.Overlay, part.BalanceDisplay);
            if (sums.TryAdd(kind, part))
                return false;
            sums[kind].SetAmount(int.CreateSaturating((long)sums[kind].MinAmount + part.MinAmount));
            return true;
        });
    }

    /// <summary>
    /// Beside an opened box: first what was promised as it is, then what lay in the box, also where that is more of the same.
    /// </summary>
    public static List<DisplayInfo> PutBoxLast(List<DisplayInfo> granted, IEnumerable<DisplayInfo> promised)
    {
        List<DisplayInfo> first = [], rest = [.. granted];
        foreach (var part in promised.OfType<MORVDisplayInfo>().Where(IsCounted))
        {
            var index = rest.FindIndex(info => info is MORVDisplayInfo { Overlay: EntryOverlay.None } all && IsCounted(all)
                && all.OriginalObject == part.OriginalObject && all.MinAmount >= part.MinAmount);
            if (index < 0)
                continue;
            var sum = (MORVDisplayInfo)rest[index];
            first.Add(part);
            rest.RemoveAt(index);
            if (sum.MinAmount > part.MinAmount && sum.OriginalObject!.CreateDisplayInfo(sum.MinAmount - part.MinAmount, sum.BalanceDisplay) is { } more)
                rest.Insert(index, more);
        }

        return [.. first, .. rest];
    }

    /// <summary>Keeps currencies that were just granted off their counters, until a screen of rewards lets them fly.</summary>
    public static void HoldBack(IEnumerable<DisplayInfo> rewards)
    {
        var gains =
            from reward in rewards.OfType<MORVDisplayInfo>()
            where reward is { MinAmount: > 0, OriginalObject: CurrencyTemplate } && reward.Overlay != EntryOverlay.Lost
            group reward.MinAmount by ((CurrencyTemplate)reward.OriginalObject!).ProductID;
        foreach (var gain in gains)
        {
            // The answer may have held back a part of it already.
            var rest = gain.Sum() - SKUTravel.GetQueuedAmount(gain.Key, null);
            SKUTravel.Queue(gain.Key, TRAVEL_REASON, Math.Max(rest, 0));
        }
    }

    /// <summary>No screen will show it any more: it counts at once.</summary>
    public static void CountHeldBack() => SKUTravel.AbortTravel(TRAVEL_REASON);

    /// <summary>The first time that something goes to storage, the player is told what that is. Not in the middle of a tutorial.</summary>
    public static void CheckForStorageHowItWorks(IEnumerable<DisplayInfo> displayInfos)
    {
        var saveData = SaveDataManager.Instance;
        if (saveData.StorageHowItWorksSeen || ITutorialService.IsTeaching
            || !HasStoredAny(displayInfos))
            return;

        HowItWorksUI.OpenUI(MORVUISettings.Instance.m_storageHowItWorksUITID);
        saveData.StorageHowItWorksSeen = true;
    }

    /// <summary>Where things fly to the bag without a screen of rewards: there is one for those that went to storage.</summary>
    public static void ShowStored(InventoryModifyingResponseMessage answer)
    {
        List<DisplayInfo> rewards = [];
        answer.StorageMods?.GetDisplayInfos(Session, rewards);
        RewardsUI.OpenUI(rewards.OfType<MORVDisplayInfo>().Where(info => info.Overlay == EntryOverlay.Storage));
    }

    /// <summary>A currency or an experience, and a sum of it that is known.</summary>
    private static bool IsCounted(MORVDisplayInfo info) =>
        info is { MinAmount: > 0, IsVariableAmount: false, OriginalObject: CurrencyTemplate or DescriptorTemplate };
}
