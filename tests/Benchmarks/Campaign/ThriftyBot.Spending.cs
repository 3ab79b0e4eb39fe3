using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

// How the bot spends its earnings: on levels first, then on the cheapest upgrade of a skill or of worn gear.
public abstract partial class ThriftyBot
{
    /// <summary>Gold that is kept back for the next levels.</summary>
    private const int SAVINGS = 500;

    /// <summary>Tales that are kept back for the next levels.</summary>
    private const int TALES_KEPT = 1000;

    private string TalesSKU => Session.GameSettings.CombatantXPCurrencyID;

    protected void Spend()
    {
        OpenSealedLetters();
        foreach (var hero in Session.Combatants.Where(hero => !hero.m_unlocked).ToList())
        {
            if (ProgressionHelpers.CanUnlockCombatant(hero, Session) == None)
                Ask(done => Data.UnlockCombatant(hero.InventoryID, _ => done(), Errors));
        }

        foreach (var id in Team.ConvertAll(hero => hero.InventoryID))
        {
            AddStars(id);
            Dress(id);
        }

        while (RaiseLevel() || TrainAnother() || RaiseSkillOrItem()) { }
    }

    private void OpenSealedLetters()
    {
        var letters = TestContent.Id("summoning/sealed-letters");
        while (Session.BalanceOf("ZL-MORV2-BASIC-35") > 0)
            Ask(done => Data.PerformSummoning(
                new(letters, letters, CostRewardIndex: 0, CostTypeIndex: 0, PrevPityValue: 0), (_, _) => done(), Errors));
    }

    private void AddStars(string id)
    {
        var template = Hero(id).GetTemplate(Session.Loader)!;
        for (var star = 0; star < HeroRankFlags_Extensions.RANK_COUNT; star++)
        {
            var (slot, skill) = Math.DivRem(star, MORVConsts.MAX_NUM_SKILLS);
            if (None == ProgressionHelpers.CanPurchaseCombatantHeroRank(Hero(id).Progress, skill, slot, template.m_progressionMappingTID,
                Session, template.m_associatedCurrency, template.GetGenericCurrencyID(Session)))
                Ask(done => Data.ProgressCombatantHeroRank(id, skill, slot, _ => done(), Errors));
        }
    }

    private void Dress(string id)
    {
        var (gear, _) = InventoryHelpers.GetMostPowerfulGearForAllSlots(Hero(id), Session, ItemsFor(id));
        if (!gear.TrueForAll(InventoryHelpers.IsBadInventoryID))
            Ask(done => Data.AutoEquipGear(id, gear, _ => done(), Errors));

        foreach (var (index, skill) in Hero(id).GetTemplate(Session.Loader)!.m_baseSkills.ActivatableSkills.Index())
        {
            for (var slot = 0; slot < Hero(id).Progress.NumSlotsUnlocked(index); slot++)
            {
                if (InventoryHelpers.HasBetterDieForSlot(Hero(id), skill.SkillTID, slot, skill.SlotInfos[slot], Session, ItemsFor(id), out var die))
                    Ask(done => Data.EquipItem(id, die!.InventoryID, slot, skill.SkillTID, destroyOldItem: false, _ => done(), Errors));
            }
        }
    }

    private bool RaiseLevel()
    {
        var hero = Team.MinBy(hero => hero.Progress.m_level)!;
        if (!CanRaise(hero))
            return false;

        Ask(done => Data.BulkProgressCombatantLevel(hero.InventoryID, 1, _ => done(), Errors));
        return true;
    }

    /// <summary>Spends tales on a hero outside the team, if the player's level doesn't let the team use them.</summary>
    private bool TrainAnother()
    {
        if (Session.BalanceOf(TalesSKU) <= TALES_KEPT
            || Session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false }).OrderByDescending(PowerOf)
                .Skip(Session.GameSettings.MaxTeamSize).FirstOrDefault(CanRaise) is not { } hero)
            return false;
        Ask(done => Data.BulkProgressCombatantLevel(hero.InventoryID, 1, _ => done(), Errors));
        return true;
    }

    private bool CanRaise(CombatantSaveData hero)
    {
        var template = hero.GetTemplate(Session.Loader)!;
        return None == ProgressionHelpers.CanPurchaseLevelIncreaseCombatant(hero.Progress, template.m_progressionMappingTID,
            Session.GetCurrencySaveData(TalesSKU), Session, Session.UserSaveData.PlayerProgression, template.m_associatedCurrency,
            template.GetGenericCurrencyID(Session), ignoreXPCheck: false);
    }

    private bool RaiseSkillOrItem()
    {
        var skills =
            from hero in Team
            from skill in hero.Skills
            where ProgressionHelpers.CanPurchaseSkillLevelIncrease(hero, skill.SkillTID, 1, Session) == None
            select new StepUp(
                GoldFor(ProgressionHelpers.GetSkillCostTable(skill.SkillTID, Session.Loader)!, skill.Progress),
                done => Data.ProgressSkill(hero.InventoryID, skill.SkillTID, ProgressionType.Level, 1, _ => done(), Errors));
        var items =
            from item in Session.ItemSaveDatas
            where Team.Exists(hero => hero.EquippedItems.Contains(item.InventoryID))
            let table = ProgressionMappingTemplate.GetUpgradeLevelCostTable(item.GetProgressionMappingTID(Session.Loader), Session.Loader)!
            select new StepUp(GoldFor(table, item.Progress), done => Data.UpgradeItem(item.InventoryID, 1, _ => done(), Errors));

        var cheapest = skills.Concat(items).MinBy(step => step.Gold);
        if (cheapest is null || cheapest.Gold > Session.BalanceOf(Roster.GOLD) - SAVINGS)
            return false;
        Ask(cheapest.Buy);
        return true;
    }

    private static int GoldFor(IProgressionCost table, ProgressionSaveData progress) =>
        table.GetCostByIndex(progress.m_level + 1)?.AdditionalCosts.Sum(cost => cost.Amount) ?? int.MaxValue;

    protected CombatantSaveData Hero(string id) => Session.GetCombatantSaveData(id)!;

    /// <summary>Returns the items that the hero wears, and those that nobody wears.</summary>
    private InventoryItemPowerCache ItemsFor(string id)
    {
        var items = new InventoryItemPowerCache(Session);
        items.UpdateCache(Session.ItemSaveDatas.Where(item => !item.IsEquipped || item.EquippedToCombatant == id));
        return items;
    }

    private sealed record StepUp(int Gold, Action<Action> Buy);
}
