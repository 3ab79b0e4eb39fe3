namespace MORV.Service;

/// <summary>Refunds fights for the guild during which the game was closed, because they can't be continued.</summary>
internal static class GuildFightRefunds
{
    /// <summary>Called with each full load. A fight's row is deleted when it is reported, so those that are left have to be refunded.</summary>
    public static void Refund(Call call)
    {
        if (call.Database.Find<GuildBossFightRow>(call.PlayerID) is { } boss)
        {
            call.Database.Delete(boss);
            if (!boss.IsPractice)
                GiveBack(call, call.Session.GuildSettings.GuildBossFightCost, AccountingHelpers.ENTER_GUILD_BOSS_FIGHT);
        }
        if (call.Database.Find<ZigguratAttackRow>(call.PlayerID) is { } attack)
        {
            call.Database.Delete(attack);
            var encounter = SerializerBridge.FromJson<ZigguratEncounterSaveData>(attack.Encounter);
            GiveBack(call, encounter?.GetTemplate(call.Session.Loader)?.EntryCost, AccountingHelpers.ENTER_ZIGGURAT_ENCOUNTER);
        }
    }

    private static void GiveBack(Call call, CurrencyAmount? price, string source)
    {
        if (price is { Amount: > 0 })
            call.Changes.Grant([new SKUAmount(price.ID, price.Amount)], source);
    }
}
