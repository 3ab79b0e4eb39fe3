using Platform.Login;
using Platform.Networking;

namespace MORV.Tests;

internal sealed class AccountLines : ConsoleLines
{
    public override IReadOnlyList<string> MayDiverge => ["ResetCID"];

    public override IReadOnlyList<string> EndTheGame => ["ResetCID", "AirplaneMode"];

    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("GetLoginIDs", Says: "SupportID: "),
        new("ListAuthenticators", Says: "Authenticators="),
        new("RemoveAuthenticator ap_facebook", Says: "Failed to remove FACEBOOK: "),
        new("RemoveAuthenticator 99", Says: "Failed to remove 99: "),
        new("AddSegment spender", UIManager.Instance.IsOpen<HomeUI>, Says: "Adding segment "), // passes through the title screen
        new("ClearSegments", UIManager.Instance.IsOpen<HomeUI>, Says: "Segments: "),

        new("ForcePlayerDataError"),
        new("SetGold 1", () => UIManager.Instance.IsOpen<MessageBox>()),
        new("SetGold 1", () => Session.GetBalance(AccountingHelpers.GOLD_CURRENCY) == 1),
        new("SimulateDroppedRequest csrsetcurrencybalance"),
        new("SetGold 2", () => Session.GetBalance(AccountingHelpers.GOLD_CURRENCY) == 1),

        new("MarkNewsUnread"),
        new("OpenNewsDigest", () => UIManager.Instance.IsOpen<NewsListUI>()),
        new("AirplaneMode true", () => WWWSettings.IsAlwaysOffline),
        new("AirplaneMode false", () => !WWWSettings.IsAlwaysOffline),
        new("ResetCID", () => LoginIDs.HasResetCID),
    ];
}
