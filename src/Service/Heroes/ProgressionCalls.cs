using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Unlocking heroes and raising them: levels, ranks, passives and skills.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class ProgressionCalls(Call call)
{
    private const string SOURCE = AccountingHelpers.PROGRESSION_ADVANCED;

    private GameSession Session => call.Session;

    public InventoryModifyingResponseMessage UnlockCombatant(UnlockCombatantRequestMessage asked)
    {
        Refusal.IfError(call.Changes.BuyUnlock(call.Hero(asked.InventoryID)));
        return new();
    }

    public InventoryModifyingResponseMessage BulkProgressCombatantLevel(BulkProgressCombatantLevelRequestMessage asked)
    {
        var hero = call.OwnHero(asked.InventoryID);
        var template = call.TemplateOf(hero);
        var progress = hero.Progress;
        var xpCurrency = Session.GameSettings.CombatantXPCurrencyID;
        Refusal.IfError(ProgressionHelpers.CanPurchaseBulkLevelIncreaseCombatant(
            progress, template.m_progressionMappingTID, Session.GetCurrencySaveData(xpCurrency), Session,
            Session.UserSaveData.PlayerProgression, template.m_associatedCurrency, template.GetGenericCurrencyID(Session),
            ignoreXPCheck: false, asked.NumberOfProgressions));

        var table = ProgressionMappingTemplate.GetCostTable(
            template.m_progressionMappingTID, ProgressionType.Level, Session.Loader)!;
        var steps = ProgressionHelpers.GetSteps(table, progress.m_level, asked.NumberOfProgressions);
        var xp = steps[^1].m_xpRequired - table.GetCostByIndex(progress.m_level)!.m_xpRequired;
        progress.m_level += steps.Count;
        progress.m_xp = steps[^1].m_xpRequired;
        return Advance(hero, [.. steps, new(0, [new(xpCurrency, xp)])], ProgressionType.Level, steps.Count);
    }

    public InventoryModifyingResponseMessage ProgressCombatantHeroRank(ProgressCombatantHeroRankRequestMessage asked)
    {
        var hero = call.OwnHero(asked.InventoryID);
        var template = call.TemplateOf(hero);
        var progress = hero.Progress;
        var skill = asked.SkillIndex;
        var slot = asked.SlotIndex;
        Refusal.IfError(ProgressionHelpers.CanPurchaseCombatantHeroRank(
            progress, skill, slot, template.m_progressionMappingTID, Session, template.m_associatedCurrency,
            template.GetGenericCurrencyID(Session)));

        var step = ProgressionHelpers.GetHeroRankProgressionCost(progress, skill, slot, template.m_progressionMappingTID, Session)!;
        progress.m_heroRankFlags |= progress.m_heroRankFlags.GetBitmaskForSkillSlot(skill, slot);
        hero.UpdateStars();
        call.Changes.EquipSlotDie(hero, skill, slot, SOURCE);
        return Advance(hero, [step], ProgressionType.HeroRank);
    }

    public InventoryModifyingResponseMessage ProgressCombatantUnlockPassives(ProgressCombatantUnlockPassivesRequestMessage asked)
    {
        var hero = call.OwnHero(asked.InventoryID);
        var template = call.TemplateOf(hero);
        Refusal.IfError(ProgressionHelpers.CanPurchasePassiveUnlock(template, hero.Progress, Session));

        hero.Progress.m_passivesUnlocked = true;
        return Advance(hero, [template.m_passiveUnlockCost!], ProgressionType.PassivesUnlocked);
    }

    public InventoryModifyingResponseMessage ProgressSkill(ProgressSkillRequestMessage asked)
    {
        var hero = call.OwnHero(asked.InventoryID);
        Refusal.Unless(asked.ForProgression == ProgressionType.Level, InvalidProgressionTrack);
        Refusal.IfError(ProgressionHelpers.CanPurchaseSkillLevelIncrease(hero, asked.SkillTID, asked.ProgressionDelta, Session));

        var progress = hero.GetSkillSaveData(asked.SkillTID)!.Progress;
        var steps = ProgressionHelpers.GetSteps(
            ProgressionHelpers.GetSkillCostTable(asked.SkillTID, Session.Loader)!, progress.m_level, asked.ProgressionDelta);
        progress.m_level += steps.Count;
        return Advance(hero, steps);
    }

    /// <summary>Charges the price of the steps that the hero has made, and grants their rewards.</summary>
    /// <param name="track">None for a skill.</param>
    private InventoryModifyingResponseMessage Advance(
        CombatantSaveData hero, List<BasicProgressionCost> steps, ProgressionType track = ProgressionType.None, int delta = 1)
    {
        Refusal.IfError(call.Changes.ChargeFor(hero, steps, SOURCE));
        call.Changes.Update(hero, SOURCE);
        call.Changes.Grant([.. steps.SelectMany(step => step.m_rewardPlayer)], SOURCE);
        if (track != ProgressionType.None)
            call.Changes.Events.PostEvent(new CombatantProgressData(track, delta));
        return new();
    }
}
