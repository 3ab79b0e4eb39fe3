using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of a kind of experience, which climbs a table of levels and collects their rewards on the way.</summary>
public abstract class XPCreator : NullCreator, ITravelableSKU
{
    /// <summary>Its name and picture.</summary>
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_descriptorTID;

    public override PurchaseType ETLPurchaseType => PurchaseType.Durable;

    /// <summary>The source of what a new level grants.</summary>
    protected abstract string LevelUpSource { get; }

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(session.Loader.LoadAsset<DescriptorTemplate>(m_descriptorTID), quantity);

    public override void Grant(GrantContext work, int amount)
    {
        if (GetLevels(work.Session) is not { ProgressCount: > 0 } levels)
            return;

        var mod = CreateModification();
        var held = mod.RecordIn(work.Session.UserSaveData);
        var mostXP = Math.Max(held.XP, levels.GetCostByIndex(levels.ProgressCount - 1)!.m_xpRequired);
        mod.Source = work.Source;
        mod.PrevLevel = held.Level;
        mod.PrevXP = held.XP;
        mod.NewLevel = held.Level;
        mod.NewXP = (int)Math.Min((long)held.XP + amount, mostXP);
        while (levels.GetCostByIndex(mod.NewLevel + 1)?.m_xpRequired <= mod.NewXP)
            mod.NewLevel++;
        work.Changes.Apply(mod);

        // A level that granted its own kind of experience could lead to the next, and so on to the last.
        for (var level = mod.PrevLevel + 1; level <= mod.NewLevel; level++)
            work.Changes.Grant(levels.GetCostByIndex(level)!.m_rewardPlayer.Where(reward => reward.ID != ProductID), LevelUpSource);
    }

    protected abstract IProgressionCost? GetLevels(GameSession session);

    protected abstract UserSaveModification_Progress CreateModification();
}

/// <summary>The player's own experience.</summary>
public sealed class PlayerXPCreator : XPCreator
{
    protected override string LevelUpSource => AccountingHelpers.PLAYER_LEVEL_PROGRESSION;

    protected override IProgressionCost? GetLevels(GameSession session) => session.GameSettings.GetPlayerProgression(session.Loader);

    protected override UserSaveModification_Progress CreateModification() => new UserSaveModification_PlayerProgress();
}

/// <summary>VIP experience.</summary>
public sealed class VipXPCreator : XPCreator
{
    protected override string LevelUpSource => AccountingHelpers.VIP_LEVEL_PROGRESSION;

    /// <summary>The tries at bounties and dungeons that a new level adds to each day are there today already.</summary>
    public override void Grant(GrantContext work, int amount)
    {
        var (before, perks) = (work.Session.GetAdditionalBountyBoardAttemptsGrantedByVIP(), work.Session.VipPerks);
        base.Grant(work, amount);
        if (perks is not null && perks != work.Session.VipPerks)
            new DungeonAttempts(work.Changes).AddPerks(perks);
        if (work.Session.GetAdditionalBountyBoardAttemptsGrantedByVIP() - before is > 0 and var added)
            work.Changes.Apply(new UserSaveModification_BountyAttemptsAdded(added));
    }

    protected override IProgressionCost? GetLevels(GameSession session) => session.GameSettings.GetVipProgression(session.Loader);

    protected override UserSaveModification_Progress CreateModification() => new UserSaveModification_VipProgress();
}
