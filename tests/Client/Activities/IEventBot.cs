namespace MORV.Tests;

/// <summary>Plays events of the calendar through their screens. A new class is found automatically.</summary>
internal interface IEventBot
{
    /// <summary>The names of the events that the bot can play, as in the activities of the content.</summary>
    IReadOnlyList<string> Events { get; }

    /// <summary>Plays an event that is open, starting from the hub. Afterwards the event must have paid, but any screen may be open.</summary>
    void Play(GameRig game, int activity);

    /// <summary>Closes the explanation that an event shows at the first visit, unless it has already done so in the hub.</summary>
    static void CloseExplanation(GameRig game, string button)
    {
        game.App.Run(2);
        if (UiDriver.Look().Control(button) is not null)
            game.Click(button);
    }
}

/// <summary>Plays events that give more tries for some days, in a place that is always open.</summary>
internal sealed class MoreTriesBot : IEventBot
{
    public IReadOnlyList<string> Events { get; } = ["busy-ring", "double-cellars", "long-table"];

    public void Play(GameRig game, int activity)
    {
        game.Click("HomeUI/events", $"activity{activity}/m_open");
        Assert.True(UIManager.Instance.IsOpen<HeroArenaUI>() || UIManager.Instance.IsOpen<RotatingDungeonsUI>() || UIManager.Instance.IsOpen<BossBattleUI>());
    }
}

/// <summary>Spends amber until a tier is reached.</summary>
internal sealed class CrumbsBot : IEventBot
{
    public IReadOnlyList<string> Events { get; } = ["bread-crumbs", "cake-crumbs", "biscuit-crumbs"];

    public void Play(GameRig game, int activity)
    {
        TieredSpenderTests.Spend(game, 100);
        IEventBot.CloseExplanation(game, "TieredSpenderInfoUI/m_back");
        game.Click("RewardsUI/m_back");
        Assert.True(MORVActivityManager.Instance.GetActiveMORVActivity(activity)!.LastRewardIndex > 0);
    }
}

/// <summary>Puts a bundle together and buys it.</summary>
internal sealed class PickThreeBot : IEventBot
{
    public IReadOnlyList<string> Events { get; } = ["pick-three"];

    public void Play(GameRig game, int activity)
    {
        game.Arrange(call => call.Changes.Give(TestSKUs.AMBER, 200));
        var broth = game.Session.GetBalance(TestSKUs.BROTH);
        game.Click("HomeUI/events", $"activity{activity}/m_open");
        IEventBot.CloseExplanation(game, "BuildAnOfferInfoUI/m_back");
        game.Click("bundle1/slot0/pick", "morv2.pick.throws", "bundle1/slot1/pick", "morv2.pick.broth", "bundle1/slot2/pick", "morv2.pick.tales",
            "bundle1/m_purchaseButtonObject", "RewardsUI/m_back");
        Assert.Equal(broth + 5, game.Session.GetBalance(TestSKUs.BROTH));
    }
}

/// <summary>Hunts the Pinchers until the throws are used up.</summary>
internal sealed class LagoonBot : IEventBot
{
    public IReadOnlyList<string> Events { get; } = ["pincher-lagoon"];

    public void Play(GameRig game, int activity)
    {
        game.Click("HomeUI/events", $"activity{activity}/m_open");
        Traveller.FillLagoonParty(game);
        game.Click("LootLagoonStartUI/m_startButtonEnabled");
        new ScreenBot(game).PlayUntil<LootLagoonCompleteUI>();
        new ScreenBot(game).PlayUntil<HomeUI>();
        Assert.False(game.Session.ActivitySaveData.LootLagoonSessionOpen);
    }
}

/// <summary>Walks the first corridor to its end.</summary>
internal sealed class HallsBot : IEventBot
{
    public IReadOnlyList<string> Events { get; } = ["twilight-halls"];

    public void Play(GameRig game, int activity)
    {
        game.Click("HomeUI/events", $"activity{activity}/m_open", "TwilightHallsUI/depth1/m_goButton");
        Traveller.FillHallsParty(game);
        game.Click("TwilightHallsCharacterSelectionUI/m_interactableAnchor");
        game.RunUntil(() => BoardHUDUI.Current is not null, 30);
        new ScreenBot(game).PlayUntil<TwilightHallsUI>();
        Assert.False(game.Session.ActivitySaveData.TwilightHallsSessionActive);
    }
}
