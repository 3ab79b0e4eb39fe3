namespace MORV.Tests;

public sealed class TravelTests : IDisposable
{
    private const string GOLD = AccountingHelpers.GOLD_CURRENCY;

    private readonly GameRig m_game = new();
    private readonly List<string> m_said = [];
    private readonly SceneObject m_chest, m_counter, m_other;

    public TravelTests()
    {
        m_chest = Widget("Chest", -300);
        m_counter = Widget("Counter", 200);
        m_other = Widget("Other", 400);
        SKUTravel.OnRefreshCurrency += (_, target) => m_said.Add(target?.Name ?? "dropped");
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Part_of_an_amount_flies_to_the_newest_target_and_the_rest_stays_queued()
    {
        SKUTravel.RegisterTravelTarget(GOLD, m_other);
        SKUTravel.RegisterTravelTarget(GOLD, m_counter);
        SKUTravel.Queue(GOLD, "chest", 10);

        SKUTravel.StartTravel(GOLD, "chest", m_chest, default, 2, Done);
        Assert.Equal((10, 9), (SKUTravel.GetTotalAmount(GOLD), SKUTravel.GetQueuedAmount(GOLD, "")));
        m_game.App.Run(2);

        Assert.Equal(["Counter", "chest", "Counter"], m_said);
        Assert.Equal(8, SKUTravel.GetTotalAmountByReason("chest"));
    }

    [Theory]
    [InlineData(true, "chest Other")]
    [InlineData(false, "dropped chest")]
    public void Without_a_counter_an_amount_flies_to_the_fallback_or_arrives_at_once(bool hasFallback, string said)
    {
        SKUTravel.RegisterFallbackItemTravelTarget(m_counter);
        SKUTravel.RegisterFallbackCurrencyTravelTarget(m_other);
        SKUTravel.UnregisterFallbackCurrencyTravelTarget(hasFallback ? m_counter : m_other);
        SKUTravel.Queue(GOLD, "chest", 1);

        Assert.True(SKUTravel.StartTravel("chest", m_chest, callback: Done));
        m_game.App.Run(2);

        Assert.Equal((said, 0), (string.Join(' ', m_said), SKUTravel.GetTotalAmount(GOLD)));
    }

    [Fact]
    public void An_abort_reports_no_arrivals_and_leaves_other_flights_to_the_same_counter_alone()
    {
        SKUTravel.RegisterTravelTarget(GOLD, m_counter);
        foreach (var reason in new[] { "lost", "kept" })
        {
            SKUTravel.Queue(GOLD, reason, 3);
            SKUTravel.StartTravel(reason, m_chest, callback: Done);
        }

        SKUTravel.AbortTravel("lost");
        m_game.App.Run(2);

        Assert.Equal(["lost", "dropped", "Counter", "Counter", "kept", "Counter"], m_said);
        Assert.Empty(Scene.All<TravelEffect>());
    }

    [Fact]
    public void An_amount_is_shown_above_the_flying_pictures()
    {
        SKUTravel.RegisterTravelTarget(GOLD, m_counter);
        SKUTravel.Queue(GOLD, "chest", 120);
        SKUTravel.StartTravel("chest", m_chest);
        m_game.App.Run(0.3f);

        var amount = Assert.Single(Scene.All<FloatTextUI>()).Owner;
        Assert.NotEmpty(Scene.All<TravelEffect>());
        Assert.All(Scene.All<TravelEffect>(), picture => Assert.InRange(picture.Owner.SiblingIndex, 0, amount.SiblingIndex - 1));
    }

    [Fact]
    public void A_currency_that_is_now_full_says_so_below_all_amounts()
    {
        foreach (var (sku, amount) in new[] { (AccountingHelpers.DICEROLLS_CURRENCY, 20), (GOLD, 120) })
        {
            SKUTravel.RegisterTravelTarget(sku, m_counter);
            SKUTravel.Queue(sku, "chest", amount);
        }
        SKUTravel.StartTravel("chest", m_chest, MORVUISettings.Instance.FloatTextOffset);
        m_game.App.Run(0.1f);

        var notes = UiDriver.Look().Where(sight => sight.Text is "+120" or "Throws: full").OrderByDescending(sight => sight.Middle.Y);
        Assert.Equal(["+120", "Throws: full"], notes.Select(note => note.Text));
    }

    [Fact]
    public void Nothing_flies_across_an_opening_screen_and_queued_amounts_keep_waiting()
    {
        SKUTravel.RegisterTravelTarget(GOLD, m_counter);
        SKUTravel.Queue(GOLD, "chest", 10);
        SKUTravel.StartTravel(GOLD, "chest", m_chest, default, 7, Done);
        m_game.App.Run(0.1f);
        Assert.Single(Scene.All<FloatTextUI>());
        Assert.NotEmpty(Scene.All<TravelEffect>());

        UIManager.Instance.OpenUI(TestContent.Id("screens/Heroes/ResetTalentsUI"));

        Assert.Equal(["chest", "dropped"], m_said);
        Assert.Equal(3, SKUTravel.GetTotalAmount(GOLD));
        Assert.Empty(Scene.All<TravelEffect>());
        Assert.Empty(Scene.All<FloatTextUI>());
    }

    [Fact]
    public void Tiles_are_created_before_they_fly_and_all_are_returned_when_the_sheet_is_hidden()
    {
        var shards = m_game.Session.Combatants.First().GetTemplate(m_game.Session.Loader)!.m_associatedCurrency!;
        var tiles = GameObjectPool.GetOrCreatePool(TestContent.Id("screens/Economy/RewardTile"))!;
        var inUse = tiles.CountActive;
        SKUTravel.RegisterTravelTarget(shards, m_counter);
        SKUTravel.Queue(shards, "chest", 4);

        SKUTravel.StartTravel("chest", m_chest);
        Assert.Equal(4, tiles.CountAll);
        m_game.App.Run(0.1f);
        m_chest.Parent!.IsActive = false;
        m_game.App.Run(2);

        Assert.Equal((inUse, 0), (tiles.CountActive, SKUTravel.GetTotalAmount(shards)));
    }

    [Fact]
    public void Amounts_that_cancel_out_start_nothing()
    {
        SKUTravel.Queue(GOLD, "chest", 30);
        SKUTravel.Queue(GOLD, "chest", -30);

        Assert.False(SKUTravel.StartTravel("chest", m_chest, callback: (sku, _) => m_said.Add(sku)));
        Assert.Equal([""], m_said);
    }

    [Theory]
    [InlineData(TravelStyle.TransformMode.Direct)]
    [InlineData(TravelStyle.TransformMode.Anchored)]
    [InlineData(TravelStyle.TransformMode.CopyAnchored)]
    public void An_effect_follows_a_moving_target(TravelStyle.TransformMode mode)
    {
        var effect = Fly(mode);
        m_game.App.Run(0.5f);
        m_counter.Box!.AnchoredPosition = new(-100, 250);
        var gap = float.MaxValue;
        while (m_said.Count == 0)
        {
            gap = Vector2.Distance(effect.Owner.Box!.AnchoredPosition, m_counter.Box.AnchoredPosition);
            m_game.App.Frame(1 / 60f);
        }

        Assert.InRange(gap, 0, 30);
    }

    [Fact]
    public void An_effect_that_is_hidden_during_its_flight_calls_back_once_and_does_not_reappear()
    {
        Fly(TravelStyle.TransformMode.Direct);
        m_chest.Parent!.IsActive = false;
        m_chest.Parent.IsActive = true;
        m_game.App.Run(2);

        Assert.Equal(["arrived"], m_said);
        Assert.Empty(Scene.All<TravelEffect>());
    }

    private static SceneObject Widget(string name, float x)
    {
        var widget = new SceneObject(name, UICanvas.GetUICanvas(SKUTravel.CANVAS)!.Owner, withBox: true);
        widget.Box!.AnchoredPosition = new(x, 0);
        return widget;
    }

    private TravelEffect Fly(TravelStyle.TransformMode mode) => TravelEffect.CreateEffect(
        MORVUISettings.Instance.SKUTravelEffectTID, new(mode), m_chest.Parent, m_chest.Position, m_counter, 1, _ => m_said.Add("arrived"), 5)!;

    private void Done(string sku, string reason) => m_said.Add(reason);
}
