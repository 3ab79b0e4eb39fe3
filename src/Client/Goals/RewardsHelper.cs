namespace MORV.Client;

public static class RewardsHelper
{
    /// <summary>The first time that something goes to storage, the player is told what that is. Not in the middle of a tutorial.</summary>
    public static void CheckForStorageHowItWorks(IEnumerable<DisplayInfo> displayInfos)
    {
        var saveData = SaveDataManager.Instance;
        if (saveData.StorageHowItWorksSeen || CoreManagers.FindManager<ITutorialService>() is { HasActiveTutorial: true }
            || !displayInfos.OfType<MORVDisplayInfo>().Any(info => info.Overlay == EntryOverlay.Storage))
            return;

        UIManager.Instance.OpenUI(MORVUISettings.Instance.m_storageHowItWorksUITID);
        saveData.StorageHowItWorksSeen = true;
    }
}
