namespace MORV.Client;

/// <summary>Purchases for a hero, as screens handle them: say what is missing, ask for confirmation, send the request and celebrate.</summary>
public static class HeroPurchases
{
    public static CurrencySaveData? XPCurrency => Session.GetCurrencySaveData(Session.GameSettings.CombatantXPCurrencyID);

    /// <summary>Whether the player can pay for unlocking the hero, or for the next level or star.</summary>
    public static bool CanBeUpgraded(this CombatantSaveData hero) => hero.m_unlocked
        ? ProgressionHelpers.CanPurchaseAnyProgressionIncreaseCombatant(
            hero, XPCurrency, Session, Session.UserSaveData.PlayerProgression)
        : ProgressionHelpers.CanUnlockCombatant(hero, Session) == PlayerDataResponseStatus.None;

    /// <summary>Returns what a step costs for this hero, with real currencies in place of the placeholders.</summary>
    public static List<CurrencyAmount> CostsOf(this CombatantTemplate hero, BasicProgressionCost? step) =>
        [.. step?.ResolveCosts(hero.m_associatedCurrency, hero.GetGenericCurrencyID(Session)) ?? []];

    /// <summary>Null for a dice slot that has already been bought.</summary>
    public static BasicProgressionCost? RankCost(this CombatantInstance hero, int skill, int slot) =>
        ProgressionHelpers.GetHeroRankProgressionCost(
            hero.ProgressState, skill, slot, hero.Template!.m_progressionMappingTID, Session);

    /// <summary>Mercenaries can't be improved.</summary>
    public static PlayerDataResponseStatus CheckRankIncrease(this CombatantInstance hero, int skill, int slot) =>
        hero.SaveData is { IsMercenary: true }
            ? PlayerDataResponseStatus.MercenaryNotAllowed
            : ProgressionHelpers.CanPurchaseCombatantHeroRank(
                hero.ProgressState, skill, slot, hero.Template!.m_progressionMappingTID, Session, hero.Template.m_associatedCurrency,
                hero.Template.GetGenericCurrencyID(Session));

    /// <summary>
    /// Returns whether a check has succeeded. If not, tells the player why: the first cost that they can't pay, or the rule that was
    /// broken.
    /// </summary>
    public static bool Passes(PlayerDataResponseStatus check, IEnumerable<CurrencyAmount> costs, string endpoint)
    {
        if (check is PlayerDataResponseStatus.CantAfford or PlayerDataResponseStatus.NotEnoughXP)
            NotEnoughCurrencyUI.OpenUI(costs.FirstOrDefault(cost => !Session.CanSpendAmount(cost.ID, cost.Amount)));
        else if (check != PlayerDataResponseStatus.None)
            ServiceManager.ShowErrorMessage(check, endpoint, null);
        return check == PlayerDataResponseStatus.None;
    }

    /// <summary>Returns whether the hero can be improved. If it is only hired, tells the player so.</summary>
    public static bool CanImprove(CombatantSaveData hero, string endpoint) =>
        Passes(hero.IsMercenary ? PlayerDataResponseStatus.MercenaryNotAllowed : PlayerDataResponseStatus.None, [], endpoint);

    public static void TryUnlock(CombatantInstance hero, TieredSpenderVFXNotifier? notifier)
    {
        const string endpoint = nameof(PlayerDataManager.UnlockCombatant);
        var costs = hero.Template!.CostsOf(hero.Template!.GetUnlockCost(Session.Loader));
        if (Passes(ProgressionHelpers.CanUnlockCombatant(hero.SaveData!, Session), costs, endpoint))
            Send();

        void Send()
        {
            TieredSpenderVFXNotifier.InitializeForPurchase(notifier);
            PlayerDataManager.Instance.UnlockCombatant(hero.InventoryID!, _ => Welcome(), new AlwaysReloadNetworkErrorHandler(Send));
        }

        void Welcome() => SummoningRevealUI.OpenUI(hero.Template!.TID);
    }

    /// <summary>Buys a star, which is a dice slot. The first slot of a skill is the skill itself.</summary>
    public static void TryRankUp(CombatantInstance hero, int skill, int slot, TieredSpenderVFXNotifier? notifier)
    {
        const string endpoint = nameof(PlayerDataManager.ProgressCombatantHeroRank);
        var costs = hero.Template!.CostsOf(hero.RankCost(skill, slot));
        var place = hero.ActivatableSkills[skill].SlotInfo!.SlotInfos[slot];

        // Some places stay closed until the hero reaches their level, even if they have been bought.
        var needsLevel = place.IsUnlockableByLevelUp(hero.SaveData);
        if (!Passes(hero.CheckRankIncrease(skill, slot), costs, endpoint))
            return;

        var values = MadlibBlock.With("ItemName", hero.ActivatableSkills[skill].Template.Appearance?.Name).AddArg("AMT", place.UnlockLevelDisplay);
        var (title, body, answer) = slot == 0
            ? ("SHEET_BUY_SKILL", "SHEET_BUY_SKILL_BODY", "SHEET_LEARN")
            : ("SHEET_BUY_SLOT", needsLevel ? "SHEET_BUY_CLOSED_SLOT_BODY" : "SHEET_BUY_SLOT_BODY", "SHEET_ADD_STAR");
        UnlockConfirmationUI.OpenUI(costs.FirstOrDefault(), title, values, body, values, Send, confirmCaption: answer);

        void Send()
        {
            TieredSpenderVFXNotifier.InitializeForPurchase(notifier);
            PlayerDataManager.Instance.ProgressCombatantHeroRank(
                hero.InventoryID!, skill, slot, _ => Celebrate(), new AlwaysReloadNetworkErrorHandler(Send));
        }

        void Celebrate()
        {
            if (UIManager.Instance.GetUI<CharacterLibraryUI>() is not { } library)
                return;
            library.ShowHero(hero.InventoryID!);
            library.ShowOnlyCharacter(true, () => RankUpUI.OpenUI(library.Combatant, skill, slot));
        }
    }

    /// <summary>Buys all passives of a hero together. The question names the first of them.</summary>
    /// <param name="onSent">Called when the request is sent. From then until the answer, the passives must look locked.</param>
    public static void TryPassivePurchase(
        CombatantInstance hero, TieredSpenderVFXNotifier? notifier, Action onSent, Action onUnlocked, Action onFailed)
    {
        const string endpoint = nameof(PlayerDataManager.ProgressCombatantUnlockPassives);
        var costs = hero.Template!.CostsOf(hero.Template!.GetPassiveUnlockCost(hero.ProgressState));
        var first = Session.Loader.LoadAsset<TalentTemplate>(
            hero.Skills!.PassiveTalents.FirstOrDefault(passive => passive.m_showInUI)?.m_talentTID ?? tid.NULL);
        if (Passes(ProgressionHelpers.CanPurchasePassiveUnlock(hero.Template, hero.ProgressState, Session), costs, endpoint))
            UnlockConfirmationUI.OpenUIForPassivesUnlock(costs, first?.Appearance?.Name, Send);

        void Send()
        {
            onSent();
            TieredSpenderVFXNotifier.InitializeForPurchase(notifier);
            PlayerDataManager.Instance.ProgressCombatantUnlockPassives(
                hero.InventoryID!, _ => onUnlocked(), new CancelCallbackNetworkErrorHandler(Send, onFailed));
        }
    }
}
