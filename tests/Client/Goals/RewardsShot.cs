namespace MORV.Tests;

internal class RewardsShot : IShot
{
    protected virtual int Count => 5;

    protected virtual void Open(IEnumerable<DisplayInfo> rewards) => RewardsUI.OpenUI(rewards);

    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        var session = game.Session;
        (string SKU, int Amount)[] rewards =
        [
            (AccountingHelpers.GOLD_CURRENCY, 4200), ("ZL-MORV2-GEAR-CANDLE-MACE-COMMON", 1),
            (AccountingHelpers.DICEROLLS_CURRENCY, 5), (AccountingHelpers.PLAYER_XP_SKU, 30),
            .. session.ItemFactory.AllCreators.Where((_, index) => index % 7 == 0).Reverse().Select(creator => (creator.ProductID, 1)),
        ];
        Open(rewards
            .SelectMany(reward => session.ItemFactory.GetCreator(reward.SKU)!.CreateDisplayInfo(session, reward.Amount))
            .Take(Count));
        game.App.Run(2);
    }
}

internal sealed class ManyRewardsShot : RewardsShot
{
    protected override int Count => 14;
}

/// <summary>A title, which can be won only once.</summary>
internal sealed class TitleRewardShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        RewardsUI.OpenUI(new[] { "ZL-MORV2-LOOK-TITLE-FRIEND-OF-GERALD", AccountingHelpers.GEMS_CURRENCY }
            .SelectMany(sku => game.Session.ItemFactory.GetCreator(sku)!.CreateDisplayInfo(game.Session, 1)));
        game.App.Run(2);
    }
}

/// <summary>Rewards with the league that the player has reached, above two rows of cards.</summary>
internal sealed class LeagueRewardsShot : RewardsShot
{
    protected override int Count => 8;

    protected override void Open(IEnumerable<DisplayInfo> rewards) => RewardsUI.OpenUI(
        [.. rewards, GameManager.Session.Loader.Require<DescriptorTemplate>(MORVUISettings.Instance.VipXPDescriptorTID).CreateDisplayInfo(20)],
        RewardsUI.Type.NewPvPLeagueRewards, league: GameManager.Session.Loader.Require<PvPLeagueTemplate>(TestContent.Id("leagues/chair")).Appearance);
}

/// <summary>Rewards with the place that the player has reached.</summary>
internal sealed class TournamentRewardsShot : RewardsShot
{
    protected override void Open(IEnumerable<DisplayInfo> rewards) =>
        RewardsUI.OpenUI(rewards, RewardsUI.Type.Tournament_Beast, placement: 2);
}

/// <summary>A gift, with the name of the player who sent it.</summary>
internal sealed class GuildGiftShot : RewardsShot
{
    protected override void Open(IEnumerable<DisplayInfo> rewards) =>
        RewardsUI.OpenUI(rewards, RewardsUI.Type.GuildGift, guildGiftSender: Platform.Login.Social.LocalUser);
}

/// <summary>The explanation that appears the first time that something goes to storage.</summary>
internal class StorageHowItWorksShot : RewardsShot
{
    protected override int Count => 1;

    protected override void Open(IEnumerable<DisplayInfo> rewards) =>
        RewardsUI.OpenUI(rewards.OfType<MORVDisplayInfo>().Select(reward => { reward.Overlay = EntryOverlay.Storage; return reward; }));
}

/// <summary>From the second time on, the explanation appears only on request.</summary>
internal sealed class StoredRewardsShot : StorageHowItWorksShot
{
    protected override int Count => 3;

    protected override void Open(IEnumerable<DisplayInfo> rewards)
    {
        SaveDataManager.Instance.StorageHowItWorksSeen = true;
        base.Open(rewards);
    }
}

/// <summary>Rewards with a bonus for watching a video.</summary>
internal sealed class VideoRewardsShot : RewardsShot
{
    protected override void Open(IEnumerable<DisplayInfo> rewards)
    {
        var screen = RewardsUI.OpenUI(rewards, RewardsUI.Type.Victory)!.Owner;
        screen.Find("m_adsAnchor")!.IsActive = true;
        screen.Find("m_autoReceiveRewardsAnchor")!.IsActive = false;
        screen.Find("m_watchAmountText")!.Get<Label>().SetMadlibArgs("AMT", 25);
        screen.Find("m_watchVIPLevelText")!.Get<Label>().SetMadlibArgs("AMT", 6);
    }
}

/// <summary>All kinds of rewards side by side, to compare their titles.</summary>
internal sealed class RewardKindsShot : RewardsShot, IShot
{
    public bool IsMetInPlay => false;

    private const int COLUMNS = 4;
    private const float SCALE = 0.248f;

    protected override int Count => 3;

    protected override void Open(IEnumerable<DisplayInfo> rewards)
    {
        var shown = rewards.ToList();
        foreach (var type in Enum.GetValues<RewardsUI.Type>())
        {
            var screen = RewardsUI.OpenUI(shown, type)!.Owner;
            screen.Get<Animator>()!.Destroy();
            var box = screen.Box!;
            var size = new Vector2(box.Area.Width, box.Area.Height);
            box.AnchorMin = new(0.5f);
            box.AnchorMax = new(0.5f);
            box.SizeDelta = size;
            box.Alpha = 1;
            box.AnchoredPosition = new(((int)type % COLUMNS - 1.5f) * size.X / COLUMNS, (1.5f - (int)type / COLUMNS) * size.Y / COLUMNS);
            screen.LocalScale = new(SCALE);
        }

        // Each screen has an overlay of its own, which would blur the screens before it.
        Scene.All<AutoHideOverlay>().ForEach(static overlay => overlay.Owner.IsActive = false);
        UIManager.Instance.GetUI<HomeUI>()!.Owner.IsActive = false;
    }
}
