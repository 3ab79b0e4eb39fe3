using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of what goes to the player's guild. Who is in none neither gets it nor is shown it.</summary>
public abstract class GuildCreator : NullCreator, ITravelableSKU
{
    /// <summary>Its name and picture.</summary>
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_descriptorTID;

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        session.Identity.PrivateGuildData is null ? [] : Show(session.Loader.LoadAsset<DescriptorTemplate>(m_descriptorTID), quantity);

    public override void Grant(GrantContext work, int amount)
    {
        var session = work.Session;
        if (session.Identity.PrivateGuildData is { } guild)
            Give(work.Changes, guild, session.GuildSettings.GetGuildProgression(session.Loader), amount);
    }

    protected abstract void Give(PlayerChanges changes, MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount);
}

/// <summary>The guild's experience.</summary>
public sealed class GuildXPCreator : GuildCreator
{
    protected override void Give(PlayerChanges changes, MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount) =>
        changes.Apply(guild.MakeXP(levels, amount));
}

/// <summary>The points that a guild saves up for its activities, as far as its level lets it. Each also fills its chest.</summary>
public sealed class GuildActivityPointCreator : GuildCreator
{
    protected override void Give(PlayerChanges changes, MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount)
    {
        guild.AddContribution(changes.Session.Identity.PlayerHandleID, amount);
        changes.Apply(guild.MakeActivityPoints(levels, amount));
        changes.Apply(guild.MakeChestPoints(amount));
    }
}

/// <summary>What the giver of a gift to the guild receives.</summary>
public sealed class GuildGiftCreator : MORVGroupPurchaseCreator
{
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    protected override string Source => AccountingHelpers.GUILD_GIFT;

    public override void Grant(GrantContext work, int amount)
    {
        base.Grant(work, amount);
        work.Session.GiveToGuild(amount);
    }
}

/// <summary>What each of the other members receives of such a gift.</summary>
public sealed class GuildGiftMemberRewardsCreator : MORVGroupPurchaseCreator
{
    public override string ETLCategory => GetType().FullName!;
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    protected override string Source => AccountingHelpers.GUILD_GIFT_MEMBER_REWARDS;
}
