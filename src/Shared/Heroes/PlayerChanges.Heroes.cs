namespace MORV.Shared;

/// <summary>Changes to the player's heroes. The service edits a hero's record in place, and then sends the whole record.</summary>
public sealed partial class PlayerChanges
{
    private CombatantModifications CombatantMods => Answer.CombatantMods ??= new();

    /// <summary>Adds the hero's record to the response. It is included only once, no matter how often it changes.</summary>
    public void Update(CombatantSaveData hero, string source) =>
        Apply(new CombatantModification(ModificationType.Update, hero) { Source = source });

    public void Apply(CombatantModification mod)
    {
        if (mod.ModType != ModificationType.Update || !CombatantMods.CombatantMods.Exists(sent => sent.Combatant == mod.Combatant))
            CombatantMods.CombatantMods.Add(mod);
        Session.UpdateCombatants(new() { CombatantMods = [mod] });
    }

    /// <summary>Records the power of a team if it is the strongest so far.</summary>
    public void NoteTeamPower(int power)
    {
        if (power <= Session.CombatantSaveData.StrongestTeamPower)
            return;
        CombatantMods.NewStrongestTeamPower = power;
        Session.UpdateCombatants(new() { NewStrongestTeamPower = power });
    }

    /// <summary>
    /// Creates locked records for all heroes that the player has no record of. The starting heroes are unlocked, and form the board team.
    /// </summary>
    public void CompleteRoster(string source)
    {
        var settings = Session.GameSettings;
        foreach (var template in settings.UnlockableCombatants.Select(Session.Loader.Require<CombatantTemplate>))
        {
            if (Session.Combatants.Any(hero => hero.CombatantTID == template.TID && !hero.IsMercenary))
                continue;
            var hero = template.CreateSaveData(Session, InventoryHelpers.BAD_INVENTORY_GUID_STR);
            AddHero(hero, source);
            if (settings.StartingTeamTIDs.Contains(template.TID) || settings.UnlockedCombatants.Contains(template.TID))
                Unlock(hero, source);
        }

        if (Session.BoardTeam.Count == 0)
            FormStartingTeam();
    }

    public void FormStartingTeam()
    {
        var settings = Session.GameSettings;
        var places = Enumerable.Range(0, settings.MaxTeamSize).Select(settings.StartingTeamTIDs.ElementAtOrDefault);
        var team = places.Select(hero => Session.GetOwnedHero(hero)?.InventoryID ?? InventoryHelpers.BAD_INVENTORY_GUID_STR);
        Apply(new TeamsModifications { NewBoardTeam = [.. team] });
    }

    /// <summary>Adds a hero and gives its record an inventory id. If the hero is already unlocked, it gets its dice.</summary>
    public void AddHero(CombatantSaveData hero, string source)
    {
        hero.m_inventoryID = Guid.NewGuid().ToString();
        Apply(new CombatantModification(ModificationType.Add, hero) { Source = source });
        if (hero.m_unlocked)
            Unlock(hero, source);
    }

    /// <summary>Unlocks a hero free of charge. The hero gets the dice of its initial slots, and alerts for its empty gear slots.</summary>
    /// <param name="joins">Whether the hero itself is the reward, and should be shown on reward screens.</param>
    public void Unlock(CombatantSaveData hero, string source, bool joins = false)
    {
        var gearSlots = hero.GetTemplate(Session.Loader)?.GetCombatClass(Session)?.SlotInfos.Count ?? 0;
        hero.m_unlocked = true;
        hero.m_emptyGearSlotAlerts = [.. Enumerable.Range(0, gearSlots)];
        Apply(new CombatantModification(joins ? ModificationType.Add : ModificationType.Update, hero) { Source = source });
        EquipSlotDice(hero, source);
        if (!hero.IsMercenary)
            Events.PostEvent(new CombatantCollectData(hero.CombatantTID, hero.Progress));
    }

    /// <summary>Charges the hero's unlock cost and unlocks it. If the call is refused, nothing changes.</summary>
    public PlayerDataResponseStatus BuyUnlock(CombatantSaveData hero)
    {
        if (ProgressionHelpers.CanUnlockCombatant(hero, Session) is not PlayerDataResponseStatus.None and var refusal)
            return refusal;

        var cost = hero.GetTemplate(Session.Loader)!.GetUnlockCost(Session.Loader)!;
        var status = ChargeFor(hero, [cost], AccountingHelpers.COMBATANT_UNLOCKED);
        if (status == PlayerDataResponseStatus.None)
        {
            Unlock(hero, AccountingHelpers.COMBATANT_UNLOCKED);
            this.Grant(cost.m_rewardPlayer, AccountingHelpers.COMBATANT_UNLOCKED);
        }
        return status;
    }

    /// <summary>Charges the cost of several progress steps. Placeholder currencies are replaced with the shards of the hero and its class.</summary>
    public PlayerDataResponseStatus ChargeFor(CombatantSaveData hero, IEnumerable<BasicProgressionCost> steps, string source)
    {
        var template = Session.Loader.Require<CombatantTemplate>(hero.CombatantTID);
        var classShards = template.GetGenericCurrencyID(Session);
        return this.Charge([.. steps.SelectMany(step => step.ResolveCosts(template.m_associatedCurrency, classShards))], source);
    }

    /// <summary>Adds a mercenary free of charge.</summary>
    public PlayerDataResponseStatus AddMercenary(CombatantSaveData mercenary, string source)
    {
        if (Session.Combatants.Count(hero => hero.IsMercenary) >= MORVConsts.MAX_MERCENARY_LIMIT)
            return PlayerDataResponseStatus.MerchantWares_ExceedsInventoryLimit;
        AddHero(SerializerBridge.Copy(mercenary), source);
        return PlayerDataResponseStatus.None;
    }

    /// <summary>
    /// Removes the mercenaries of a game mode after a run. The dice that came with them are removed, too, unless they were upgraded or
    /// locked.
    /// </summary>
    public void RemoveMercenaries(int gameModeTID, string source)
    {
        var mercenaries = Session.Combatants.Where(hero => hero.IsMercenary && hero.m_allowedTeamTypeTID == gameModeTID).ToList();
        foreach (var hero in mercenaries)
        {
            var brought = (hero.GetTemplate(Session.Loader)?.m_baseSkills.ActivatableSkills ?? [])
                .SelectMany(skill => skill.SlotInfos).Select(slot => slot.m_equipOnUnlockItemTID);
            var dice = Session.ItemsSaveData.GetItemSaveDatas(hero.GetWornItemIDs())
                .FindAll(item => item is { Locked: false, Progress.m_level: 0 } && brought.Contains(item.ItemTID));
            RemoveHero(hero, source);
            dice.ForEach(die => Apply(new ItemModification(ModificationType.Remove, die, source: source)));
        }
    }

    /// <summary>Removes a hero. The player keeps its items, and its positions in all teams become free.</summary>
    public void RemoveHero(CombatantSaveData hero, string source)
    {
        UnequipAll(hero.GetWornItemIDs(), source);
        Apply(Session.TeamsSaveData.Vacate(hero.InventoryID));
        Apply(new CombatantModification(ModificationType.Remove, hero) { Source = source });
    }

    /// <summary>Adds points of a tier whose points belong to individual heroes.</summary>
    public void AddTalentPoints(CombatantSaveData hero, TalentPointTierDescriptor tier, int points, string source)
    {
        hero.AddTalentPoints(tier.m_tierIndex, points);
        Update(hero, source);
        CombatantMods.TalentModifications.Add(new()
        {
            CombatantInvID = hero.InventoryID,
            TalentTierTID = tier.TID,
            Delta = points,
            Balance = hero.GetTalentPoints(tier.m_tierIndex),
        });
    }
}
