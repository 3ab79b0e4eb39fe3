namespace MORV.Service;

/// <summary>The inhabitants on the ziggurat of a guild that they share with players. Without a player nobody would see it, so there is none.</summary>
internal sealed class ZigguratSimulation(GuildRepository book, Population population, GuildWorldSettings habits)
{
    private const int EVEN_STRENGTH = 50;

    /// <summary>So much of a stage's last enemy they leave to the players, until the last day.</summary>
    private const float LEFT_FOR_PLAYERS = 0.1f;

    public void Play(Guild guild, IReadOnlyList<Inhabitant> members, TimeSlot slot, StableRandom luck)
    {
        var ziggurat = guild.Ziggurat;
        ziggurat.BringUpTo(slot.Start);
        if (!ziggurat.Data.IsActive)
        {
            if (!ziggurat.Data.IsPayoutInProgress)
                Open(guild, members, slot, luck.For("open"));
            return;
        }
        EndFights(ziggurat, slot, luck.For("fight"));
        foreach (var who in members)
        {
            for (var attack = 0; attack < habits.m_climbsADay; attack++)
            {
                if (who.DoesDailyChore(luck.For("climb").For(attack), slot) && ziggurat.OpenEncounters.FindAll(IsFree) is [_, ..] open)
                    ziggurat.Attack(who.PlayerID, luck.For(slot.Number).For(who.Number).Pick(open), TeamOf(who), slot.Start);
            }
        }

        // What a player is fighting is theirs.
        bool IsFree(ZigguratEncounterSaveData encounter) =>
            ziggurat.Data.GetAllAttackingPlayers(encounter.m_encounterGUID).TrueForAll(player => population.Find(player.m_playerID) is not null);
    }

    /// <summary>
    /// An officer of theirs opens it when the guild has the points. If no player could, nobody has to wait for it; else it takes up to
    /// a day, so that the players can do it themselves.
    /// </summary>
    private void Open(Guild guild, IReadOnlyList<Inhabitant> members, TimeSlot slot, StableRandom luck)
    {
        var cost = book.Settings.m_zigguratActivityPointsCost;
        if (guild.Data.m_activityPoints < cost)
            return;
        var officers = guild.Members.FindAll(member => member.Role != Platform.Guilds.GuildMemberRole.MEMBER);
        var canPlayers = officers.Exists(officer => population.Find(officer.PlayerID) is null);
        if (!members.Any(who => officers.Exists(officer => officer.PlayerID == who.PlayerID) && (!canPlayers || who.DoesDailyChore(luck, slot))))
            return;
        guild.Data.m_activityPoints -= cost;
        guild.Ziggurat.Begin(slot.Start, luck.For(slot.Number).Seed);
    }

    /// <summary>Their fights last until the next slot, so that others see them at it.</summary>
    private void EndFights(Ziggurat ziggurat, TimeSlot slot, StableRandom luck)
    {
        foreach (var player in ziggurat.Data.m_playerActivityData.ToList())
        {
            if (population.Find(player.m_playerID) is { } who && player.m_encounters.Find(fight => fight.IsAttacking) is { } fight
                && fight.m_attackStartTime < slot.Start.ToUnixSeconds())
                EndFight(ziggurat, who, fight, luck.For(slot.Number).For(who.Number));
        }
    }

    private void EndFight(Ziggurat ziggurat, Inhabitant who, ZigguratEncounterPlayerSaveData fight, StableRandom luck)
    {
        var (rules, encounter) = (population.Rules, ziggurat.Data.GetEncounterSaveData(fight.m_encounterGUID)!);
        var now = TimeHelpers.DateTimeForUnixSeconds(fight.m_attackStartTime).AddMinutes(TimeSlot.MINUTES);
        var usual = habits.m_climbDamage[ziggurat.Data.Stage3Encounter == encounter ? 2 : ziggurat.Data.IsStage2Encounter(encounter.m_encounterGUID) ? 1 : 0];
        var share = usual * (EVEN_STRENGTH + who.Strength) / (2 * EVEN_STRENGTH) * (75 + luck.Below(51)) / 100;
        var isLeft = ziggurat.OpenEncounters is [var last] && last == encounter
            && now < TimeHelpers.DateTimeForUnixSeconds(ziggurat.Data.ScheduledEndTime).AddDays(-1);

        // They go for the one whom it is about.
        var initInfo = CombatPhaseInitInfo.CreateZigguratFightInitInfo(rules, encounter, null, new(encounter, []));
        var strongest = ZigguratHelper.GetHighlightedCharacterInfo(rules, initInfo, encounter, out var chief)?.MaxHealth ?? 0;
        var lostPerc = ziggurat.HealthOf(encounter).Where(enemy => enemy.Key == chief).ToDictionary(
            enemy => enemy.Key, enemy => Math.Min(Math.Max(enemy.Value - (isLeft ? LEFT_FOR_PLAYERS : 0), 0), share));
        var lost = lostPerc.ToDictionary(enemy => enemy.Key, enemy => (long)(enemy.Value * strongest));
        ziggurat.Settle(who.PlayerID, encounter.m_encounterGUID, won: false, lostPerc, lost, lost.Values.Sum(), now);
    }

    private ZigguratCombatTeam TeamOf(Inhabitant who)
    {
        var team = new ZigguratCombatTeam();
        foreach (var (place, hero) in population.PreviewOf(who).Combatants.Index())
            team.Place(hero, place);
        return team;
    }
}
