namespace MORV.Service;

/// <summary>Notes what the player has looked at.</summary>
[Polls]
internal sealed class MarkSeenPolls(Call call)
{
    /// <summary>Marks things as seen. Those that are gone or were already seen are ignored.</summary>
    public InventoryModifyingResponseMessage PollForMarkSeen(MarkSeenRequestMessage marks)
    {
        var unseen = call.Session.AlertsSaveData;
        call.Changes.Apply(new AlertsModifications
        {
            UnseenItemInvIDs = Without(unseen.UnseenItemInvIDs, marks.ItemsToMarkViewed),
            UnseenCardIDs = Without(unseen.UnseenCardIDs, marks.CardsToMarkViewed),
            UnseenAvatarKeys = Without(unseen.UnseenAvatarKeys, marks.AvatarKeysToMarkViewed),
            UnseenAvatarFrameTIDs = Without(unseen.UnseenAvatarFrameTIDs, marks.AvatarFramesViewed),
            UnseenBoardDieTIDs = Without(unseen.UnseenBoardDieTIDs, marks.BoardDiceViewed),
            UnseenPlayerTitleTIDs = Without(unseen.UnseenPlayerTitleTIDs, marks.PlayerTitlesViewed),
            UnseenTokenBaseTIDs = Without(unseen.UnseenTokenBaseTIDs, marks.TokenBasesViewed),
            UnseenTokenEffectTIDs = Without(unseen.UnseenTokenEffectTIDs, marks.TokenEffectsViewed),
            UnseenTokenModelTIDs = Without(unseen.UnseenTokenModelTIDs, marks.TokenModelsViewed),
            UnseenBountyBoard = marks.BountyBoardViewed ? false : null,
        });
        MarkHeroes(marks);
        MarkOffers(marks.OffersToMarkViewed);
        MarkDungeons(marks);
        return new();
    }

    private static List<T>? Without<T>(IReadOnlyList<T> unseen, List<T>? viewed) =>
        viewed is null ? null : [.. unseen.Except(viewed)];

    private void MarkHeroes(MarkSeenRequestMessage marks)
    {
        foreach (var (heroID, slots) in marks.EquipSlotsToMarkViewed ?? [])
        {
            if (slots is null || call.Session.GetCombatantSaveData(heroID) is not { } hero)
                continue;
            hero.m_emptyGearSlotAlerts.RemoveAll(slot => slots.GearToMarkViewed?.Contains(slot) == true);
            foreach (var skill in hero.Skills)
                skill.m_emptySlotAlerts.RemoveAll(slot =>
                    slots.SkillSlotsToMarkViewed?.Contains(SkillSaveData.GetSlotAlertID(skill.SkillTID, slot)) == true);
            call.Changes.Update(hero, "");
        }

        foreach (var hero in (marks.AvailableCombatantLevelUpsToMarkViewed ?? []).Select(call.Session.GetCombatantSaveData)
            .OfType<CombatantSaveData>())
        {
            hero.m_highestPurchaseableLevelSeen = hero.Progress.m_level + 1;
            call.Changes.Update(hero, "");
        }
    }

    /// <summary>Marks only offers that the player has: a store's timed offers, and marketing offers that were granted to them.</summary>
    private void MarkOffers(List<string>? viewed)
    {
        if (viewed is null)
            return;
        var store = call.Session.StoreSaveData;
        var granted = MarketingOffers.GrantedTo(call.Transaction, call.Account);
        foreach (var sku in viewed.OfType<string>().Where(sku => store.IsTimedOffer(sku) || granted.Exists(row => row.BundleSKU == sku)))
            store.MarkOfferViewed(sku);
        call.Changes.Answer.StoreData = store;
    }

    private void MarkDungeons(MarkSeenRequestMessage marks)
    {
        foreach (var kind in marks.DungeonTypeResetViewed ?? [])
        {
            if (!call.Session.DungeonSaveData.DungeonResetSeen(kind))
                call.Changes.Apply(new DungeonModification_ResetSeen(kind, true));
        }

        foreach (var (groupID, isSeen) in marks.DungeonGroupViewed ?? [])
        {
            if (call.Session.DungeonSaveData.GetDungeonGroupSaveDataByGroupID(groupID)?.GroupUnseen == isSeen)
                call.Changes.Apply(new DungeonModification_GroupSeen(groupID, isSeen));
        }
    }
}
