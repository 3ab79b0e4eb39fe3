using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The base class of creators that grant something to the player's guild. Players without a guild neither receive nor see it.</summary>
public abstract class GuildCreator : NullCreator, ITravelableSKU
{
    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        session.Identity.PrivateGuildData is null
            ? []
            : Show(session.Loader.LoadAsset<DescriptorTemplate>(GetDescriptorTID(session.GuildSettings)), quantity);

    public override void Grant(GrantContext context, int amount)
    {
        var session = context.Session;
        if (session.Identity.PrivateGuildData is { } guild)
            Give(context.Changes, guild, session.GuildSettings.GetGuildProgression(session.Loader), amount);
    }

    /// <summary>Returns the descriptor that provides the name and picture.</summary>
    protected abstract int GetDescriptorTID(GuildSettings settings);

    protected abstract void Give(PlayerChanges changes, MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount);
}

/// <summary>Grants experience to the guild.</summary>
public sealed class GuildXPCreator : GuildCreator
{
    protected override int GetDescriptorTID(GuildSettings settings) => settings.GuildXPDescriptorTID;

    protected override void Give(PlayerChanges changes, MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount) =>
        changes.Apply(guild.MakeXP(levels, amount));
}

/// <summary>
/// Grants points that the guild saves up for its activities, up to the limit of its level. Each point also fills the guild's chest.
/// </summary>
public sealed class GuildActivityPointCreator : GuildCreator
{
    protected override int GetDescriptorTID(GuildSettings settings) => settings.ActivityPointDescriptorTID;

    protected override void Give(PlayerChanges changes, MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount)
    {
        guild.AddContribution(changes.Session.Identity.PlayerHandleID, amount);
        changes.Apply(guild.MakeActivityPoints(levels, amount));
        changes.Apply(guild.MakeChestPoints(amount));
    }
}

/// <summary>Grants the rewards for a player who gives a gift to the guild.</summary>
public sealed class GuildGiftCreator : MORVGroupPurchaseCreator
{
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    protected override string Source => AccountingHelpers.GUILD_GIFT;

    public override void Grant(GrantContext context, int amount)
    {
        base.Grant(context, amount);
        context.Session.GiveToGuild(amount);
    }
}

/// <summary>Grants what each of the other members receives when a player gives a gift to the guild.</summary>
public sealed class GuildGiftMemberRewardsCreator : MORVGroupPurchaseCreator
{
    public override string ETLCategory => GetType().FullName!;
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    protected override string Source => AccountingHelpers.GUILD_GIFT_MEMBER_REWARDS;
}
