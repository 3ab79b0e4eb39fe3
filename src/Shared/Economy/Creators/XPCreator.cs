using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of a type of XP. Granting it can lead to new levels, whose rewards are then granted too.</summary>
public abstract class XPCreator : NullCreator, ITravelableSKU
{
    /// <summary>The name and picture of this type of XP.</summary>
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_descriptorTID;

    public override PurchaseType ETLPurchaseType => PurchaseType.Durable;

    /// <summary>The source under which the rewards of a new level are granted.</summary>
    protected abstract string LevelUpSource { get; }

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(session.Loader.LoadAsset<DescriptorTemplate>(m_descriptorTID), quantity);

    public override void Grant(GrantContext context, int amount)
    {
        if (GetLevels(context.Session) is not { ProgressCount: > 0 } levels)
            return;

        var mod = CreateModification();
        var held = mod.RecordIn(context.Session.UserSaveData);
        var mostXP = Math.Max(held.XP, levels.GetCostByIndex(levels.ProgressCount - 1)!.m_xpRequired);
        mod.Source = context.Source;
        mod.PrevLevel = held.Level;
        mod.PrevXP = held.XP;
        mod.NewLevel = held.Level;
        mod.NewXP = (int)Math.Min((long)held.XP + amount, mostXP);
        while (levels.GetCostByIndex(mod.NewLevel + 1)?.m_xpRequired <= mod.NewXP)
            mod.NewLevel++;
        context.Changes.Apply(mod);

        // Leave out rewards of the same type of XP. Otherwise one level could lead to the next, up to the last.
        for (var level = mod.PrevLevel + 1; level <= mod.NewLevel; level++)
            context.Changes.Grant(levels.GetCostByIndex(level)!.m_rewardPlayer.Where(reward => reward.ID != ProductID), LevelUpSource);
    }

    protected abstract IProgressionCost? GetLevels(GameSession session);

    protected abstract UserSaveModification_Progress CreateModification();
}

/// <summary>The creator of the player's own XP.</summary>
public sealed class PlayerXPCreator : XPCreator
{
    protected override string LevelUpSource => AccountingHelpers.PLAYER_LEVEL_PROGRESSION;

    protected override IProgressionCost? GetLevels(GameSession session) => session.GameSettings.GetPlayerProgression(session.Loader);

    protected override UserSaveModification_Progress CreateModification() => new UserSaveModification_PlayerProgress();
}

/// <summary>The creator of VIP XP.</summary>
public sealed class VipXPCreator : XPCreator
{
    protected override string LevelUpSource => AccountingHelpers.VIP_LEVEL_PROGRESSION;

    /// <summary>If there is a new level, its additional daily attempts at bounties and dungeons are granted at once.</summary>
    public override void Grant(GrantContext context, int amount)
    {
        var before = context.Session.GetAdditionalBountyBoardAttemptsGrantedByVIP();
        var perks = context.Session.VipPerks;
        base.Grant(context, amount);
        if (perks is not null && perks != context.Session.VipPerks)
            new DungeonAttempts(context.Changes).AddPerks(perks);
        if (context.Session.GetAdditionalBountyBoardAttemptsGrantedByVIP() - before is > 0 and var added)
            context.Changes.Apply(new UserSaveModification_BountyAttemptsAdded(added));
    }

    protected override IProgressionCost? GetLevels(GameSession session) => session.GameSettings.GetVipProgression(session.Loader);

    protected override UserSaveModification_Progress CreateModification() => new UserSaveModification_VipProgress();
}
