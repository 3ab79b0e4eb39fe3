using System.Globalization;

namespace MORV.Client;

// Commands for the player's own level, and for the save as a whole.
public sealed partial class CSRCommands
{
    private const string PLAYER = "Player", NOT_AVAILABLE = "N/A";

    /// <summary>Everything that can be given to a player.</summary>
    private static IEnumerable<CSRParameterValue> AllSKUs() =>
        Session.ItemFactory.AllCreators.Select(creator => new CSRParameterValue(creator.ProductID, NameOf(creator)));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Adds XP to the Player")]
    private void AddPlayerXP([CSRParameterIntRange(0, 50000)] int xp) =>
        PlayerDataManager.Instance.CSRAddPlayerXP(xp, new CSRNetworkErrorHandler(() => AddPlayerXP(xp)));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Sets Player to the specified level")]
    private void SetPlayerLevel([CSRParameterIntRange(0, 1000)] int level) =>
        PlayerDataManager.Instance.CSRSetPlayerLevel(level, new CSRNetworkErrorHandler(() => SetPlayerLevel(level)));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Prints player info.")]
    private void PrintPlayerInfo()
    {
        var user = Social.LocalUser;
        var handle = LocalPlayerHandle.Current;
        var progress = Session.UserSaveData.PlayerProgression;
        CSR.SubSys.Status(string.Join('\n',
            $"Authentication UserName: {user?.UserName ?? NOT_AVAILABLE}",
            $"PlayerHandle UserName: {handle?.UserName ?? NOT_AVAILABLE}",
            $"PlayerHandle AvatarKey: {(handle is null ? null : MORVUserManager.Instance?.GetLocalPlayerHandleAvatarKey()) ?? NOT_AVAILABLE}",
            $"PlayerHandle State: {handle?.State.ToString() ?? NOT_AVAILABLE}",
            $"Overall Friend Count: {handle?.OverallFriendCount.ToString(CultureInfo.InvariantCulture) ?? NOT_AVAILABLE}",
            $"Level: {progress.Level}",
            $"XP: {progress.XP}"));
    }

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Adds XP to VIP")]
    private void AddVipXP([CSRParameterIntRange(0, 50000)] int xp) =>
        PlayerDataManager.Instance.CSRAddVipXP(xp, new CSRNetworkErrorHandler(() => AddVipXP(xp)));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Sets VIP to the specified level")]
    private void SetVipLevel([CSRParameterIntRange(0, 1000)] int level) =>
        PlayerDataManager.Instance.CSRSetVipLevel(level, new CSRNetworkErrorHandler(() => SetVipLevel(level)));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Prints VIP info")]
    private void PrintVipInfo() =>
        CSR.SubSys.Status($"VIP Level: {Session.UserSaveData.VipProgression.Level}\nVIP XP: {Session.UserSaveData.VipProgression.XP}");

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Awards the specified SKU to the player")]
    private void AwardSKU(
        [CSRParameterOption(typeof(CSRCommands), nameof(AllSKUs))] string sku, [CSRParameterIntRange(1, 100)] int amount) =>
        PlayerDataManager.Instance.CSRAwardSKU(
            ShowRewards, new CSRNetworkErrorHandler(() => AwardSKU(sku, amount)), new SKUAmount(sku, amount));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL,
        m_description = "Exports service persisted save data to a .zip file. File is saved in main MORV folder.")]
    private void ExportSaveData(string fileName) => RefuseOutsideEditor("CSRExportSaveData");

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL,
        m_description = "Imports service persisted save data from a .zip file and saves them to current profile, overwriting current data. "
            + "Zip file to load must be in main MORV folder.")]
    private void ImportSaveData(string fileName) => RefuseOutsideEditor("CSRImportSaveData");

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Deletes all persisted data with the current user.")]
    private void DeletePersistData() => PlayerDataManager.Instance.CSRDeletePersistData(new CSRNetworkErrorHandler(DeletePersistData));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL,
        m_description = "Fill all SaveDatas to test the transmission bandwidth. Use ResetCID afterwards.")]
    private void FillSaveData() => PlayerDataManager.Instance.CSRFillSaveData(new CSRNetworkErrorHandler(FillSaveData), ShowSizes);

    private static void RefuseOutsideEditor(string command) =>
        CSR.SubSys.Status($"The game must be running inside the engine's editor to use {command}.");

    private static void ShowSizes(CSRFillSaveDataResponse answer)
    {
        foreach (var (name, size) in answer.SizeCollection)
            CSR.SubSys.Status($"{name} - {size / KB:0.0} KB");
        CSR.SubSys.Status($"Total Size - {answer.SizeCollection.Values.Sum() / KB:0.0} KB");
    }
}
