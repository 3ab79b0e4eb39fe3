using Newtonsoft.Json.Linq;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>What all areas of the service can rely on, tested with calls that exist only here.</summary>
public sealed class TransactionTests : IDisposable
{
    private const string API = "Test";

    private readonly ServiceRig m_rig = new(adjust: options => options with { MoreCalls = [typeof(Calls), typeof(RestCalls)] });
    private readonly WirePlayer m_ann, m_ben;

    public TransactionTests()
    {
        m_ann = m_rig.NewPlayer();
        m_ben = m_rig.NewPlayer();
    }

    public void Dispose() => m_rig.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Changes_to_two_players_and_a_shared_table_are_made_together_or_not_at_all(bool isRefused)
    {
        var before = Gold(m_ann);
        var moved = isRefused ? 0 : 1;

        m_ann.Ask<PlayerDataResponseMessage>(API, nameof(Calls.Pay), new Payment(m_ben.PlayerID, isRefused));

        Assert.Equal((before - moved, before + moved, moved), (Gold(m_ann), Gold(m_ben), Receipts()));
        m_rig.Restart();
        Assert.Equal((before - moved, before + moved, moved), (Gold(m_ann), Gold(m_ben), Receipts()));
        m_ann.AssertInStep();
    }

    [Fact]
    public void Two_players_who_pay_each_other_at_once_do_not_deadlock()
    {
        var before = Gold(m_ann);

        Parallel.Invoke(() => PayOften(m_ann, m_ben), () => PayOften(m_ben, m_ann));

        Assert.Equal((before, before, 60), (Gold(m_ann), Gold(m_ben), Receipts()));

        static void PayOften(WirePlayer from, WirePlayer to)
        {
            for (var time = 0; time < 30; time++)
                from.Send(API, nameof(Calls.Pay), new Payment(to.PlayerID, false));
        }
    }

    [Fact]
    public void A_repeated_request_that_wrote_only_a_shared_table_counts_once()
    {
        m_ann.Send(API, nameof(Calls.Note));
        m_ann.SendAgain();

        Assert.Equal(1, Receipts());
    }

    [Fact]
    public void A_call_fails_if_its_answer_cannot_report_a_change()
    {
        var envelope = m_ann.Send(API, nameof(Calls.ChargeSecretly));
        m_ann.Rest(AUTH_SERVICE, "getToken");
        var rest = m_ann.Rest(API, "chargeSecretly");

        Assert.Equal((WebResponseCodes.EXCEPTION, RestStatus.ERROR), ((int)envelope["status"]!, (int)rest["status"]!));
        Assert.All([envelope, rest], answer => Assert.Contains("CurrencyMods", (string)answer["statusMessage"]!));
        Assert.Equal(0, Receipts());
        m_ann.AssertInStep();
    }

    [Theory]
    [InlineData(1, VadivEdaServiceErrorCode.None)]
    [InlineData(0, VadivEdaServiceErrorCode.PurchaseDenied)] // a code of its own, thrown
    [InlineData(2, VadivEdaServiceErrorCode.BundleNotFound)] // and returned, after the charge
    [InlineData(9999, VadivEdaServiceErrorCode.InsufficientFunds)] // the status of a shared rule
    public void Answers_of_other_kinds_contain_the_changes_or_an_error_code_of_their_own(int price, VadivEdaServiceErrorCode expected)
    {
        var answer = m_ann.Ask<MORVVadivEdaResponse>(API, nameof(Calls.Sell), new CreateItemRequest { m_quantity = price });

        Assert.Equal((expected, price == 1), (answer.ErrorCode, answer.Mods is not null));
        m_ann.AssertInStep();
    }

    [Fact]
    public void A_call_compares_only_the_containers_that_it_has_touched_and_the_test_rig_verifies_the_others()
    {
        var kept = m_rig.Look(m_ann.ContactID, session => session.BoardSaveData);
        m_rig.Arrange(m_ann.ContactID, call =>
        {
            Purchase.Afford(1)(call);
            Assert.Contains(call.Session.SplitSaveDatasByTouch().Untouched, container => container is ItemsSaveDataContainer);
        });

        Assert.Throws<InvalidOperationException>(() => m_rig.Arrange(m_ann.ContactID, _ => kept.m_currentJourneyBoard = 7));
    }

    [Theory]
    [InlineData("False", 1)]
    [InlineData("perhaps", 0)]
    [InlineData(null, 0)]
    public void A_call_with_several_parameters_takes_each_from_its_field(string? isRefused, int receipts)
    {
        var fields = new Dictionary<string, string> { ["to"] = m_ben.PlayerID };
        if (isRefused is not null)
            fields["isRefused"] = isRefused;

        var envelope = m_ann.Send(API, nameof(Calls.PayByFields), fields);

        Assert.Equal((WebResponseCodes.OK, receipts), ((int)envelope["status"]!, Receipts()));
    }

    private int Gold(WirePlayer player) => m_rig.Look(player.ContactID, session => session.GetBalance(Roster.GOLD));

    private int Receipts()
    {
        var count = 0;
        m_rig.Arrange(m_ann.ContactID, call => count = call.Database.Table<OpsEventRow>().Count());
        return count;
    }

    public sealed record Payment(string To, bool IsRefused);

    [Api(API)]
    private sealed class Calls(Call call)
    {
        public InventoryModifyingResponseMessage Pay(Payment asked)
        {
            Charge(1);
            call.FindPlayer(asked.To)!.Changes.Give(Roster.GOLD);
            Note();
            Refusal.Unless(!asked.IsRefused, Capped);
            return new();
        }

        public InventoryModifyingResponseMessage PayByFields(string to, bool isRefused) => Pay(new(to, isRefused));

        public PlayerDataResponseMessage Note()
        {
            call.Database.Insert(new OpsEventRow());
            return new();
        }

        public GoalsModifyingResponseMessage ChargeSecretly()
        {
            Charge(1);
            Note();
            return new();
        }

        public MORVVadivEdaResponse Sell(CreateItemRequest asked)
        {
            Refusal.Unless(asked.m_quantity > 0, VadivEdaServiceErrorCode.PurchaseDenied);
            Charge(asked.m_quantity);
            return new() { m_errorCode = asked.m_quantity == 2 ? VadivEdaServiceErrorCode.BundleNotFound : default };
        }

        private void Charge(int gold) => Refusal.IfError(call.Changes.Charge([new(Roster.GOLD, gold)], "test"));
    }

    [Rest(API)]
    private sealed class RestCalls(RestCall call)
    {
        public JObject ChargeSecretly()
        {
            new Calls(call.Player).ChargeSecretly();
            return [];
        }
    }
}
