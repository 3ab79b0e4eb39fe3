namespace MORV.Service;

/// <summary>The game was ended in the middle of a fight for the guild, which can't go on: it has cost nothing.</summary>
internal static class GuildFightRefunds
{
    /// <summary>At a full load. What a fight has cost is known by its row, which goes when it is reported.</summary>
    public static void Refund(Call call)
    {
        if (call.Database.Find<GuildBossFightRow>(call.PlayerID) is { } boss)
        {
            call.Database.Delete(boss);
            if (!boss.IsPractice)
                GiveBack(call, call.Session.GuildSettings.m_guildBossCost, AccountingHelpers.ENTER_GUILD_BOSS_FIGHT);
        }
        if (call.Database.Find<ZigguratAttackRow>(call.PlayerID) is { } attack)
        {
            call.Database.Delete(attack);
            var encounter = SerializerBridge.FromJson<ZigguratEncounterSaveData>(attack.Encounter);
            GiveBack(call, encounter?.GetTemplate(call.Session.Loader)?.m_entryCost, AccountingHelpers.ENTER_ZIGGURAT_ENCOUNTER);
        }
    }

    private static void GiveBack(Call call, CurrencyAmount? price, string source)
    {
        if (price is { Amount: > 0 })
            call.Changes.Grant([new SKUAmount(price.ID, price.Amount)], source);
    }
}
