using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class CallTests : IDisposable
{
    private readonly ServiceRig m_rig = new(developer: false);
    private readonly WirePlayer m_player;
    private readonly int m_brothAtFirst;

    public CallTests()
    {
        m_player = m_rig.NewPlayer();
        m_rig.Arrange(m_player, Purchase.Afford(100));
        m_brothAtFirst = Purchase.BrothOf(m_player.Session);
    }

    private int TimesBought => (m_rig.Look(m_player.ContactID, Purchase.BrothOf) - m_brothAtFirst) / Purchase.Broth.BuyRewardAmount;

    public void Dispose() => m_rig.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_repeated_request_gets_the_lost_answer_and_changes_nothing(bool serviceRestarts)
    {
        m_player.Send(Purchase.API, Purchase.CALL, Purchase.Request());
        if (serviceRestarts)
            m_rig.Restart();

        m_player.AskAgain<InventoryModifyingResponseMessage>();

        Assert.Equal(1, TimesBought);
        m_player.AssertInStep();
    }

    [Fact]
    public void Two_copies_of_a_request_that_arrive_together_count_once()
    {
        for (var round = 1; round <= 10; round++)
        {
            var first = m_player.Send(Purchase.API, Purchase.CALL, Purchase.Request()).ToString();

            Parallel.For(0, 4, _ => Assert.Equal(first, m_player.SendAgain().ToString()));
            Assert.Equal(round, TimesBought);
        }
    }

    [Fact]
    public void A_restarted_client_counts_from_one_and_gets_no_old_answer()
    {
        Buy();
        var again = new WirePlayer(m_rig, m_player.DeviceID);
        again.Load();

        again.Ask<InventoryModifyingResponseMessage>(Purchase.API, Purchase.CALL, Purchase.Request(2));

        Assert.Equal(3, TimesBought);
        again.AssertInStep();
    }

    [Theory]
    [InlineData(Purchase.CALL, 30, 1)] // the service has already forgotten the response
    [InlineData("DoCurrencyConversion", 2, 2)] // that number was another call's
    public void A_request_that_arrives_far_too_late_is_rejected(string call, int bought, int number)
    {
        for (var time = 0; time < bought; time++)
            Buy();
        m_player.RequestID = number - 1;

        Assert.Equal(OutOfDateRequest, m_player.Ask<PlayerDataResponseMessage>(Purchase.API, call, Purchase.Request()).Status);
        Assert.Equal(bought, TimesBought);
    }

    [Fact]
    public void A_request_from_an_earlier_start_of_the_game_is_rejected()
    {
        m_player.Send(Purchase.API, "InitPlayerData", new Dictionary<string, string> { [ServiceRoutes.LOAD_FIELD] = "5" });
        Dictionary<string, string> Buying(int load) => new()
        {
            [ServiceRoutes.LOAD_FIELD] = $"{load}", [ServiceRoutes.MESSAGE_FIELD] = SerializerBridge.ToJson(Purchase.Request()),
        };

        Assert.Equal([OutOfDateRequest, None],
            new[] { 4, 5 }.Select(load => m_player.Ask<InventoryModifyingResponseMessage>(Purchase.API, Purchase.CALL, Buying(load)).Status));
        Assert.Equal(1, TimesBought);
    }

    [Fact]
    public void A_repeated_load_request_does_not_discard_stored_answers()
    {
        for (var copy = 0; copy < 2; copy++)
        {
            m_player.Send(Purchase.API, "InitPlayerData", new Dictionary<string, string> { [ServiceRoutes.LOAD_FIELD] = "5" });
            m_player.RequestID = 0;
            m_player.Send(Purchase.API, Purchase.CALL, Purchase.Request());
        }

        Assert.Equal(1, TimesBought);
    }

    [Fact]
    public void The_changes_of_a_failed_call_are_discarded()
    {
        Assert.Throws<InvalidOperationException>(() => m_rig.Arrange(m_player, call =>
        {
            Purchase.Afford(1)(call);
            throw new InvalidOperationException();
        }));

        m_player.AssertInStep();
    }

    [Fact]
    public void A_rejected_call_returns_only_its_status_and_writes_nothing()
    {
        // Throws regenerate meanwhile. The service must not save that without telling the client.
        m_rig.Clock.Advance(TimeSpan.FromDays(2));

        var answer = m_player.Ask<InventoryModifyingResponseMessage>(
            Purchase.API, Purchase.CALL, Purchase.Request(MORVConsts.COUNT_EXCEEDED_LIMIT));

        Assert.Equal((CantAfford, null), (answer.Status, answer.CurrencyMods));
        m_player.AssertInStep();
    }

    [Theory]
    [InlineData(null)]
    [InlineData("{ broken")]
    [InlineData("[1]")]
    [InlineData("""{ "$type": null, "CurrencyTID": 1 }""")]
    [InlineData("""{ "$type": "System.IO.FileInfo, System.IO.FileSystem" }""")]
    public void A_request_of_the_wrong_message_type_is_invalid(string? message) =>
        Assert.Equal(InvalidRequest, m_player.Ask<PlayerDataResponseMessage>(Purchase.API, Purchase.CALL, message).Status);

    [Theory]
    [InlineData("contact")]
    [InlineData("profile")]
    [InlineData("player")]
    [InlineData("all ids")]
    [InlineData("no key")]
    public void Nobody_acts_as_another_player(string lie)
    {
        var thief = m_rig.NewPlayer();
        thief.ContactID = lie is "contact" or "all ids" or "no key" ? m_player.ContactID : thief.ContactID;
        thief.ProfileID = lie is "profile" or "all ids" or "no key" ? m_player.ProfileID : thief.ProfileID;
        thief.PlayerID = lie is "player" or "all ids" or "no key" ? m_player.PlayerID : thief.PlayerID;
        thief.SessionKey = lie is "no key" ? "" : thief.SessionKey;

        Assert.Equal(WebResponseCodes.AUTH_FAILED, (int)thief.Send(Purchase.API, Purchase.CALL, Purchase.Request())["status"]!);
        Assert.Equal(0, TimesBought);
    }

    [Theory]
    [InlineData(PLAYER_DATA_SERVICE, "NoSuchCall")]
    [InlineData(PLAYER_DATA_SERVICE, "ToString")]
    [InlineData(SEGMENTATION_API, "csrClearSegments")] // the developer's switch is off
    public void Only_registered_calls_exist(string api, string call) =>
        Assert.Equal(WebResponseCodes.INVALID_SERVICE, (int)m_player.Send(api, call)["status"]!);

    [Fact]
    public void Polls_are_answered_at_their_index_even_next_to_an_unknown_one()
    {
        var batch = new PollGroupRequestMessage { Messages = [new("NoSuchPoll"), new("PollForRefreshRegenCurrency")] };

        var answer = m_player.Ask<PollGroupResponseMessage>(POLLING_API, "ProcessPollRequests", batch);

        Assert.Collection(answer.PollingResponseObjects, Assert.Null, regen => Assert.IsType<InventoryModifyingResponseMessage>(regen));
        Assert.All(typeof(PollGroupResponseMessage).GetProperties().Select(it => it.GetValue(answer)).OfType<bool>(), Assert.True);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(101)]
    public void A_batch_without_polls_or_with_too_many_is_rejected(int count)
    {
        var batch = new PollGroupRequestMessage { Messages = [.. Enumerable.Repeat(new PollRequestMessage("PollForRefreshRegenCurrency"), count)] };

        Assert.Equal(PollingResponseStatus.EmptyRequest, m_player.Ask<PollGroupResponseMessage>(POLLING_API, "ProcessPollRequests", batch).Status);
    }

    [Fact]
    public void A_seed_gives_the_same_random_numbers_after_a_restart_and_different_ones_for_each_call()
    {
        using var one = new ServiceRig(seed: 7);
        using var other = new ServiceRig(seed: 7);
        var first = one.NewPlayer();
        var second = other.NewPlayer();
        var before = (Draw(one, first), Draw(other, second));
        other.Restart();

        var after = (Draw(one, first), Draw(other, second));

        Assert.Equal((before.Item1, after.Item1), (before.Item2, after.Item2));
        Assert.NotEqual(before, after);

        static int Draw(ServiceRig rig, WirePlayer player) => rig.Look(player.ContactID, session => session.RNG.Next(int.MaxValue));
    }

    private void Buy() =>
        Assert.Equal(None, m_player.Ask<InventoryModifyingResponseMessage>(Purchase.API, Purchase.CALL, Purchase.Request()).Status);
}
