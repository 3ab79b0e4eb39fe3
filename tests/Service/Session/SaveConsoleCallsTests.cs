namespace MORV.Tests;

/// <summary>The developer's calls about levels, items and the save as a whole.</summary>
public sealed class SaveConsoleCallsTests : Wire
{
    [Fact]
    public void Raising_a_level_grants_its_rewards_and_lowering_it_takes_none_back()
    {
        Ask(new CSRSetPlayerLevelRequestMessage(9));
        Ask(new CSRSetVipLevelRequestMessage(3));
        Assert.Equal((8, 2), (Session.UserSaveData.PlayerProgression.Level, Session.UserSaveData.VipProgression.Level));
        var gold = Gold();

        // Levels that the player hasn't been shown yet don't count as shown.
        Ask(new CSRSetPlayerLevelRequestMessage(5));
        Assert.Equal((4, 0), (Session.UserSaveData.PlayerProgression.Level, Session.UserSaveData.DisplayedPlayerProgression.Level));
        Ask(new SetPlayerDisplayLevelRequestMessage(4));

        Ask(new CSRSetPlayerLevelRequestMessage(-4));
        Ask(new CSRSetVipLevelRequestMessage(1));
        Assert.Equal((0, 0, gold), (Session.UserSaveData.PlayerProgression.Level, Session.UserSaveData.VipProgression.Level, Gold()));
        Assert.Equal(0, Session.UserSaveData.DisplayedPlayerProgression.Level);

        Ask(new CSRSetPlayerLevelRequestMessage(int.MaxValue));
        var levels = Session.GameSettings.GetPlayerProgression(Session.Loader)!;
        Assert.Equal(levels.ProgressCount - 1, Session.UserSaveData.PlayerProgression.Level);

        decimal Gold() => Session.Exchange.GetCurrency("ZL-MORV2-BASIC-2")!.Balance;
    }

    [Fact]
    public void An_item_raised_by_the_console_gains_everything_that_it_would_have_gained_on_the_way()
    {
        Give("ZL-MORV2-GEAR-ODD-HELM-EPIC");
        var item = Session.ItemSaveDatas[^1];
        var before = Session.ItemSaveDatas[^1].DeepCopy();

        Ask(new CSRSetItemProgressRequestMessage(item.InventoryID, ProgressionType.Level, 1000));
        Assert.Equal(
            ProgressionMappingTemplate.GetUpgradeLevelCostTable(item.GetProgressionMappingTID(Session.Loader), Session.Loader)!.ProgressCount - 1,
            item.Progress.m_level);
        Assert.NotEqual(SerializerBridge.ToJson(before.StatBonuses), SerializerBridge.ToJson(item.StatBonuses));

        Ask(new CSRSetItemProgressRequestMessage(null, ProgressionType.Level, -5));
        Assert.All(Session.ItemSaveDatas, each => Assert.Equal(0, each.Progress.m_level));
        Ask(new CSRSetItemProgressRequestMessage("nobody's", ProgressionType.Level, 1), PlayerDataResponseStatus.InvalidInventoryID);
    }

    [Fact]
    public void Console_requests_for_negative_amounts_or_missing_cards_or_known_talents_are_rejected()
    {
        var card = TestContent.Id("cards/hand/good-step");
        var talent = new BuyTalentRequestMessage
        {
            CombatantInvID = Session.BoardTeam[0], TalentTreeTID = Session.GameSettings.TalentTreeTIDs[0],
        };
        Ask(new CSRSetCurrencyBalanceRequestMessage(Roster.GOLD, -1), PlayerDataResponseStatus.InvalidRequest, "CSRAddCurrencyBalance");
        Ask(new RemoveCardsRequestMessage { CardTID = card }, PlayerDataResponseStatus.InvalidRequest, "CSRRemoveCards");
        Ask(new RemoveCardsRequestMessage { CardTID = card, Count = 1 }, PlayerDataResponseStatus.NoInventoryCard, "CSRRemoveCards");
        Ask(talent, call: "CSRAddTalent");
        Ask(talent, PlayerDataResponseStatus.TalentAlreadyOwned, "CSRAddTalent");
    }

    [Fact]
    public void A_player_without_items_and_heroes_can_be_given_everything_again()
    {
        Ask(null, call: "CSRRemoveAllCombatants");
        Ask(null, call: "CSRRemoveAllItems");
        Ask(null, call: "CSRRemoveAllCards");
        Assert.Empty(Session.Combatants);
        Assert.Empty(Session.ItemSaveDatas);

        var answer = Ask<CSRFillSaveDataResponse>(null, call: "CSRFillSaveData");
        Assert.Equal(Session.GameSettings.UnlockableCombatants.Count, Session.Combatants.Count(hero => hero.m_unlocked));
        Assert.Equal(
            SerializerBridge.ToJson(Session.ItemsSaveData).Length, answer.SizeCollection[Session.ItemsSaveData.PersistObjectName], tolerance: 100);
    }

    [Fact]
    public void A_wiped_player_starts_a_new_game_on_the_same_account()
    {
        Ask(new CSRSetPlayerLevelRequestMessage(9));
        var fresh = SerializerBridge.ToJson(Rig.NewPlayer().Session.TeamsSaveData.BoardTeam.Count);

        Player.Ask<PlayerDataResponseMessage>(PLAYER_DATA_SERVICE, "CSRDeletePersistData", null);
        Assert.Equal(PlayerDataResponseStatus.NoGameSession, Player.Ask<InventoryModifyingResponseMessage>(
            PLAYER_DATA_SERVICE, "CSRRemoveAllCards", null).Status);

        Player.Load();
        Assert.Equal(0, Session.UserSaveData.PlayerProgression.Level);
        Assert.Equal(fresh, SerializerBridge.ToJson(Session.TeamsSaveData.BoardTeam.Count));
    }
}
