using static MORV.Shared.AccountingHelpers;

namespace MORV.Tests;

internal sealed class CurrencyLines : ConsoleLines
{
    public override IReadOnlyList<string> MayDiverge => ["SetCurrency", "SetAllCurrencies"];

    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("setgems 500", () => Session.GetBalance(GEMS_CURRENCY) == 500),
        new("SetGold 20", () => Session.GetBalance(GOLD_CURRENCY) == 20),
        new("ServiceAddCurrencyBalance gold 30", () => Session.GetBalance(GOLD_CURRENCY) == 50 && UIManager.Instance.IsOpen<RewardsUI>()),
        new("PrintCurrencyBalance gold", Says: $"{GOLD_CURRENCY} Balance= 50"),
        new("ServiceSetCurrencyBalance throws -1", () => UIManager.Instance.IsOpen<MessageBox>()),
        new("ChangeRegenCurrencyTimer throws 0 0 60", () => Refill("throws") == (60, 0)),
        new("ChangeRegenCurrencyTimer cellar-keys 0 0 60", () => Refill("cellar-keys") == (0, 1)), // 0 would mean the currency's own time
        new("ChangeRegenCurrencyTimer cellar-keys 24 0 60", () => Refill("cellar-keys") == (0, 1), Says: "Invalid range of inputs."),
        new("RemoveOverrideRegenCurrencyTimers", () => Refill("throws") == (0, 0) && Refill("cellar-keys") == (0, 0)),
        new("SetOverrideState a-week-in", () => Session.GetBalance(GOLD_CURRENCY) == 12000 && Session.GetCombatantSaveData(Session.BoardTeam[0])!.Progress.m_level == 9),
        new("OpenLootBox 1 1 true", () => UIManager.Instance.IsOpen<MessageBox>()),
        new("ServiceSetAllCurrencies 7", () => (Session.GetBalance(GEMS_CURRENCY), Session.GetBalance(GOLD_CURRENCY)) == (7, 7)),
        new("GetLTVData", Says: "PurchasesTotalLifetime: 0"),
        new("DeleteLTVData"),
        new("GetLTVData", Says: "No cached LTV data"),
        new("SetCurrency gold -5", Says: "SetCurrencyBalance - Amount must be positive - -5"),
        new("SetCurrency gold 9", () => Session.GetBalance(GOLD_CURRENCY) == 9), // changes only the client
    ];

    private static (float Interval, float TimeOfDay) Refill(string name)
    {
        var record = Session.Loader.Require<RegeneratingCurrencyTemplate>(TestContent.Id($"currencies/{name}")).GetRegenCurrencySaveData(Session);
        return (record.CSROverrideRestoreInterval, record.CSROverrideRestoreTimeOfDay);
    }
}
