namespace MORV.Tests;

/// <summary>Four tiers are reached, and the player has just received their rewards.</summary>
internal sealed class SpenderShot : IShot
{
    public void Show(GameRig game)
    {
        var spender = Start(game, "bread-crumbs");
        game.Click("TieredSpenderInfoUI/m_back", "ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        MORVActivityManager.Instance.CSRSetActivityProgress(spender, 300, new CSRActivityNetworkErrorHandler(null));
        for (var tier = 0; tier < 4; tier++)
            game.Click("RewardsUI/m_back");
        game.App.Run(2);
    }

    /// <summary>Starts the event, which first introduces itself and then explains what it is about.</summary>
    public static int Start(GameRig game, string activity)
    {
        _ = new Traveller(game, boardsDone: 4);
        var tid = TestContent.Id($"activities/{activity}");
        MORVActivityManager.Instance.CSRStartActivity(tid, new CSRActivityNetworkErrorHandler(null));
        game.RunUntil(() => UIManager.Instance.IsOpen<HowItWorksUI>());
        game.App.Run(0.5f);
        return tid;
    }
}

internal sealed class SpenderIntroShot : IShot
{
    public void Show(GameRig game) => SpenderShot.Start(game, "bread-crumbs");
}

/// <summary>The first bundle is full, and the choices for its last place are shown.</summary>
internal sealed class BuildAnOfferShot : IShot
{
    public void Show(GameRig game)
    {
        SpenderShot.Start(game, "pick-three");
        game.Click("BuildAnOfferInfoUI/m_back", "bundle0/slot0/pick", "morv2.pick.throws", "bundle0/slot1/pick", "morv2.pick.hat_box",
            "bundle0/slot2/pick", "morv2.pick.rare_die");
        game.App.Run(1);
    }
}
