namespace MORV.Client;

public static class RewardsHelper
{
    public static bool HasStoredAny(IEnumerable<DisplayInfo> rewards) =>
        rewards.OfType<MORVDisplayInfo>().Any(info => info.Overlay == EntryOverlay.Storage);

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
}
