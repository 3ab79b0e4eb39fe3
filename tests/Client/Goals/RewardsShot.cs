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

/// <summary>With the league that the player has reached.</summary>
internal sealed class LeagueRewardsShot : RewardsShot
{
    protected override void Open(IEnumerable<DisplayInfo> rewards) => RewardsUI.OpenUI(
        [.. rewards, new DescriptorDisplayInfo(GameManager.Session.Loader.Require<DescriptorTemplate>(MORVUISettings.Instance.m_vipXPDescriptorTID))],
        RewardsUI.Type.NewPvPLeagueRewards, league: GameManager.Session.Loader.Require<BoardTemplate>(GameManager.Session.CurrentCampaignBoard).m_appearance);
}

/// <summary>With the place that the player has taken.</summary>
internal sealed class TournamentRewardsShot : RewardsShot
{
    protected override void Open(IEnumerable<DisplayInfo> rewards) =>
        RewardsUI.OpenUI(rewards, RewardsUI.Type.Tournament_Beast, placement: 2);
}

/// <summary>With whoever has given it.</summary>
internal sealed class GuildGiftShot : RewardsShot
{
    protected override void Open(IEnumerable<DisplayInfo> rewards) =>
        RewardsUI.OpenUI(rewards, RewardsUI.Type.GuildGift, guildGiftSender: Platform.Login.Social.LocalUser);
}

/// <summary>What the player is told the first time that something goes to storage.</summary>
internal sealed class StorageHowItWorksShot : RewardsShot
{
    protected override int Count => 1;

    protected override void Open(IEnumerable<DisplayInfo> rewards) =>
        RewardsUI.OpenUI(rewards.OfType<MORVDisplayInfo>().Select(reward => { reward.Overlay = EntryOverlay.Storage; return reward; }));
}
