using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets the developer's console change heroes without costs or conditions, but within the limits of the game's tables.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class HeroConsoleCalls(Call call)
{
    private GameSession Session => call.Session;

    /// <summary>Adds heroes. If the player has a locked one of this kind, it is unlocked first, and counts as one of them.</summary>
    public InventoryModifyingResponseMessage CSRAddCombatants(CSRAddCombatantsRequestMessage asked)
    {
        var template = Session.Loader.LoadAsset<CombatantTemplate>(asked.CombatantTID) ?? throw new Refusal(InvalidCombatant);
        Refusal.Unless(asked.Count is >= 1 and <= MORVConsts.COUNT_EXCEEDED_LIMIT, InvalidRequest);
        for (var i = 0; i < asked.Count; i++)
        {
            var hero = template.CreateSaveData(Session, InventoryHelpers.BAD_INVENTORY_GUID_STR);
            hero.m_unlocked = true;
            hero.m_allowedTeamTypeTID = asked.AllowedTeamTypeTID;
            if (hero.IsMercenary)
                Refusal.IfError(call.Changes.AddMercenary(hero, AccountingHelpers.CSR_ADD_COMBATANT));
            else if (Session.Combatants.FirstOrDefault(other => other.CombatantTID == template.TID && !other.m_unlocked) is { } locked)
                call.Changes.Unlock(locked, AccountingHelpers.CSR_UNLOCK_COMBATANT);
            else
                call.Changes.AddHero(hero, AccountingHelpers.CSR_ADD_COMBATANT);
        }
        return new();
    }

    /// <summary>Unlocks a hero, unless the player already has them.</summary>
    public InventoryModifyingResponseMessage CSRUnlockCombatant(CSRUnlockCombatantRequestMessage asked) =>
        Session.GetOwnedHero(asked.CombatantTID) is null
            ? CSRAddCombatants(new() { CombatantTID = asked.CombatantTID, Count = 1 })
            : new();

    public InventoryModifyingResponseMessage CSRUnlockAllCombatants()
    {
        call.Changes.CompleteRoster(AccountingHelpers.CSR_UNLOCK_COMBATANT);
        foreach (var hero in Session.Combatants.Where(hero => !hero.m_unlocked).ToList())
            call.Changes.Unlock(hero, AccountingHelpers.CSR_UNLOCK_COMBATANT);
        return new();
    }

    public InventoryModifyingResponseMessage CSRRemoveCombatant(CSRRemoveCombatantRequestMessage asked) =>
        Remove([call.Hero(asked.InventoryID)]);

    public InventoryModifyingResponseMessage CSRRemoveCombatants(CSRRemoveCombatantsRequestMessage asked) =>
        Remove(Session.Combatants.Where(hero => hero.CombatantTID == asked.CombatantTID));

    public InventoryModifyingResponseMessage CSRRemoveAllCombatants() => Remove(Session.Combatants);

    public InventoryModifyingResponseMessage CSRSetCombatantProgress(CSRSetCombatantProgressRequestMessage asked) =>
        Change([call.Hero(asked.InventoryID)], hero => SetProgress(hero, asked.ForProgression, asked.Progress));

    public InventoryModifyingResponseMessage CSRSetAllCombatantsProgress(CSRSetCombatantProgressRequestMessage asked) =>
        Change(Session.Combatants, hero => SetProgress(hero, asked.ForProgression, asked.Progress));

    public InventoryModifyingResponseMessage CSRSetCombatantXP(CSRSetCombatantXPRequestMessage asked) =>
        Change([call.Hero(asked.InventoryID)], hero => SetProgress(hero, ProgressionType.XP, asked.XP));

    public InventoryModifyingResponseMessage CSRRecalculateHeroRank() => Change(Session.Combatants, hero => hero.UpdateStars());

    public InventoryModifyingResponseMessage CSRProgressSkill(ProgressSkillRequestMessage asked)
    {
        var hero = call.Hero(asked.InventoryID);
        var skill = hero.GetSkillSaveData(asked.SkillTID) ?? throw new Refusal(InvalidSkill);
        SetLevel(skill, (long)skill.Progress.m_level + asked.ProgressionDelta);
        call.Changes.Update(hero, AccountingHelpers.CSR_PROGRESS_SKILL);
        return new();
    }

    public InventoryModifyingResponseMessage CSRProgressSkillsForAllCombatants(CSRProgressAllSkillsRequestMessage asked) =>
        Change(Session.Combatants, hero => hero.m_skills.ForEach(skill => SetLevel(skill, asked.LevelIndex)));

    public InventoryModifyingResponseMessage CSRAddTalent(BuyTalentRequestMessage asked)
    {
        var hero = call.Hero(asked.CombatantInvID);
        var talent = new TalentSaveData(TalentCalls.FindNode(Session, asked).Tree.TID, asked.NodeIndex);
        Refusal.Unless(!hero.Talents.Contains(talent), TalentAlreadyOwned);
        hero.m_talents.Add(talent);
        call.Changes.Update(hero, AccountingHelpers.PROGRESSION_ADVANCED);
        return new();
    }

    public InventoryModifyingResponseMessage CSRResetTalents(ResetTalentsRequestMessage asked) =>
        Change([call.Hero(asked.CombatantInvID)], hero => hero.m_talents.Clear());

    public InventoryModifyingResponseMessage CSRAddTalentPoints(CSRAddTalentPointsRequestMessage asked)
    {
        var hero = call.Hero(asked.CombatantInvID);
        foreach (var creator in Session.ItemFactory.AllCreators.OfType<TalentPointCreator>())
        {
            var tier = creator.GetTemplate(Session.Loader)!;
            var points = Math.Clamp(asked.NumPoints, -hero.GetTalentPoints(tier.m_tierIndex), MORVConsts.COUNT_EXCEEDED_LIMIT);
            call.Changes.AddTalentPoints(hero, tier, points, AccountingHelpers.CSR_ADD_TALENT_POINTS);
        }
        return new();
    }

    private InventoryModifyingResponseMessage Remove(IEnumerable<CombatantSaveData> heroes)
    {
        foreach (var hero in heroes.ToList())
            call.Changes.RemoveHero(hero, AccountingHelpers.CSR_REMOVE_COMBATANT);
        return new();
    }

    private InventoryModifyingResponseMessage Change(IEnumerable<CombatantSaveData> heroes, Action<CombatantSaveData> change)
    {
        foreach (var hero in heroes.ToList())
        {
            change(hero);
            call.Changes.Update(hero, AccountingHelpers.PROGRESSION_ADVANCED);
        }
        return new();
    }

    private void SetProgress(CombatantSaveData hero, ProgressionType type, int value)
    {
        var progress = hero.Progress;
        if (type == ProgressionType.PassivesUnlocked)
        {
            progress.m_passivesUnlocked = value > 0;
            return;
        }

        var isXP = type == ProgressionType.XP;
        var table = ProgressionMappingTemplate.GetCostTable(
            call.TemplateOf(hero).m_progressionMappingTID, isXP ? ProgressionType.Level : type, Session.Loader);
        var last = table?.GetCostByIndex(table.ProgressCount - 1) ?? throw new Refusal(InvalidProgressionCostTable);
        if (type == ProgressionType.HeroRank)
            progress.m_heroRankFlags = HeroRankFlags.None;
        progress.SetProgress(type, Math.Clamp(value, 0, isXP ? last.m_xpRequired : table.ProgressCount - 1));
        hero.UpdateStars();
    }

    private void SetLevel(SkillSaveData skill, long level) =>
        skill.Progress.m_level = (int)Math.Clamp(
            level, 0, (ProgressionHelpers.GetSkillCostTable(skill.SkillTID, Session.Loader)?.ProgressCount ?? 1) - 1);
}
