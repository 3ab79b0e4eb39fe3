using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of what goes to the player's guild. Who is in none neither gets it nor is shown it.</summary>
public abstract class GuildCreator : NullCreator, ITravelableSKU
{
    /// <summary>Its name and picture.</summary>
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_descriptorTID;

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        session.Standing.PrivateGuildData is null ? [] : Show(session.Loader.LoadAsset<DescriptorTemplate>(m_descriptorTID), quantity);

    public override void Grant(GrantWork work, int amount)
    {
        var session = work.Session;
        if (session.Standing.PrivateGuildData is { } guild)
            work.Changes.Apply(Add(guild, session.GuildSettings.GetGuildProgression(session.Loader), amount));
    }

    protected abstract GuildModification Add(MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount);
}

/// <summary>The guild's experience.</summary>
public sealed class GuildXPCreator : GuildCreator
{
    protected override GuildModification Add(MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount)
    {
        var held = guild.m_progress;
        int xp = int.CreateSaturating((long)held.m_xp + amount);
        int level = Math.Max(held.m_level, levels?.GetProgressionIndexForXPValue(xp) ?? 0);
        return new GuildModification_AddXP(held.m_xp, xp, new ProgressionSaveData { m_xp = xp, m_level = level });
    }
}

/// <summary>The points that a guild saves up for its activities, as far as its level lets it.</summary>
public sealed class GuildActivityPointCreator : GuildCreator
{
    protected override GuildModification Add(MORVPrivateGuildData guild, GuildProgressionCostTemplate? levels, int amount)
    {
        int held = guild.m_activityPoints;
        int bankSize = levels?.GetCostForIndexOrLast(guild.m_progress.m_level)?.m_activityPointBankSize ?? int.MaxValue;
        return new GuildModification_AddActivityPoint(held, held + Math.Clamp(bankSize - held, 0, amount));
    }
}

/// <summary>What the giver of a gift to the guild receives.</summary>
public sealed class GuildGiftCreator : MORVGroupPurchaseCreator
{
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    protected override string Source => AccountingHelpers.GUILD_GIFT;
}

/// <summary>What each of the other members receives of such a gift.</summary>
public sealed class GuildGiftMemberRewardsCreator : MORVGroupPurchaseCreator
{
    public override string ETLCategory => GetType().FullName!;
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    protected override string Source => AccountingHelpers.GUILD_GIFT_MEMBER_REWARDS;
}
