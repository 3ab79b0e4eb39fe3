using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>The cards that ask the player something: adventure, casino and skill-check cards.</summary>
[Api(BOARD_SERVICE)]
internal sealed class CardCalls(Call call)
{
    public CardResolvedResponseMessage ResolveAdventureCard(ResolveAdventureCardRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked);
        var card = visit.RequireCard<AdventureCardTemplate>(InvalidAdventureCard);
        Refusal.Unless(card.GetChoice(asked.ChoiceIndex) is not null, InvalidRequest);

        var right = asked.ChoiceIndex == card.CorrectChoiceIndex;
        if (right)
            visit.Grant(card.Rewards, AccountingHelpers.ADVENTURE_CARD_REWARD);
        visit.ResolveCard(lost: !right);
        return visit.Leave(new CardResolvedResponseMessage());
    }

    public ResolveCasinoCardResponseMessage ResolveCasinoCard(ResolveCasinoCardRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked);
        var card = visit.RequireCard<CasinoCardTemplate>(InvalidCasinoCard);
        Refusal.Unless(GrantHelpers.CanCharge(call.Session, card.Ante), CantAfford);

        var answer = new ResolveCasinoCardResponseMessage();
        var dice = card.CreateDice(call.Session);
        int lead;
        do
        {
            var first = answer.PlayerRolls.Count == 0;
            answer.GamblerRolls.Add(visit.Roll(dice, first ? asked.GamblerForcedRollID : null).GetFaceIndexes());
            answer.PlayerRolls.Add(visit.Roll(dice, first ? asked.PlayerForcedRollID : null).GetFaceIndexes());
            lead = answer.PlayerRolls[^1].Sum() - answer.GamblerRolls[^1].Sum();
        }
        while (lead == 0 && answer.PlayerRolls.Count < call.Session.BoardSettings.MaxConsecutiveCasinoRolls);

        if (lead > 0)
            visit.Grant(card.Ante, AccountingHelpers.CASINO_CARD_ANTE);
        else if (lead < 0)
            Refusal.IfError(call.Changes.Charge(card.Ante, AccountingHelpers.CASINO_CARD_ANTE));
        visit.ResolveCard(lost: lead < 0);
        return visit.Leave(answer);
    }

    public CardResolvedResponseMessage SkipCasinoCard(SkipCasinoCardRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked);
        visit.RequireCard<CasinoCardTemplate>(InvalidCasinoCard);
        visit.ResolveCard();
        return visit.Leave(new CardResolvedResponseMessage());
    }

    public OutcomeTableRollResponseMessage ResolveSkillCheckCard(ResolveSkillCheckCardRequestMessage asked)
    {
        var session = call.Session;
        var visit = BoardVisit.OpenTurn(call, asked);
        var card = visit.RequireCard<BaseSkillCheckCardTemplate>(InvalidSkillCheckCard);
        var hero = call.UnlockedHero(asked.CombatantSelected);
        if (session.CurrentGameMode is TwilightHallsActivityTemplate halls)
            TwilightHallsCalls.RecordSkillCheck(call.Changes, halls, card, hero);
        Refusal.Unless(!hero.IsMercenary || hero.m_allowedTeamTypeTID == session.CurrentGameModeTID, MercenaryNotAllowed);

        var dice = visit.Roll(DieCollection.Create(session.BoardSettings.SkillCheckDieTID, session), asked.ForcedDieRoll);
        var success = dice.GetTotal() + card.GetModifier(hero, session) >= card.RollRequirement;
        if (success)
            visit.Grant(card.SKURewards, AccountingHelpers.SKILL_CHECK_CARD_REWARD);
        visit.Mods.EncounterModifier = card.GetEncounterModifier(success);
        visit.ResolveCard(lost: !success);
        return visit.Leave(new OutcomeTableRollResponseMessage { OutcomeIndex = success ? 1 : 0, DieRolls = dice.GetFaceIndexes() });
    }
}
