namespace MORV.Service;

/// <summary>The inhabitants on the ziggurat of a guild with real players. Other guilds have no runs, because nobody would see them.</summary>
internal sealed class ZigguratSimulation(GuildRepository repository, Population population, GuildWorldSettings habits)
{
    private const int EVEN_STRENGTH = 50;

    /// <summary>The fraction of health that inhabitants leave to the real players on the last enemy of a stage, until the last day.</summary>
    private const float LEFT_FOR_PLAYERS = 0.1f;

    public void Play(Guild guild, IReadOnlyList<Inhabitant> members, TimeSlot slot, StableRandom random)
    {
        var ziggurat = guild.Ziggurat;
        ziggurat.BringUpTo(slot.Start);
        if (!ziggurat.Data.IsActive)
        {
            if (!ziggurat.Data.IsPayoutInProgress)
                Open(guild, members, slot, random.For("open"));
            return;
        }
        EndFights(ziggurat, slot, random.For("fight"));
        foreach (var who in members)
        {
            for (var attack = 0; attack < habits.m_climbsADay; attack++)
            {
                if (who.DoesDailyChore(random.For("climb").For(attack), slot) && ziggurat.OpenEncounters.FindAll(IsFree) is [_, ..] open)
                    ziggurat.Attack(who.PlayerID, random.For(slot.Number).For(who.Number).Pick(open), TeamOf(who), slot.Start);
            }
        }

        // Inhabitants don't join the fight of a real player.
        bool IsFree(ZigguratEncounterSaveData encounter) =>
            ziggurat.Data.GetAllAttackingPlayers(encounter.m_encounterGUID).TrueForAll(player => population.Find(player.PlayerID) is not null);
    }

    /// <summary>
    /// Starts a run when the guild has enough points, if one of its officers is an inhabitant. If others are real players, this takes up to
    /// a day, so that the players can do it themselves.
    /// </summary>
    private void Open(Guild guild, IReadOnlyList<Inhabitant> members, TimeSlot slot, StableRandom random)
    {
        var cost = repository.Settings.ZigguratActivityPointsCost;
        if (guild.Data.ActivityPoints < cost)
            return;
        var officers = guild.Members.FindAll(member => member.Role != Platform.Guilds.GuildMemberRole.MEMBER);
        var canPlayers = officers.Exists(officer => population.Find(officer.PlayerID) is null);
        if (!members.Any(who => officers.Exists(officer => officer.PlayerID == who.PlayerID) && (!canPlayers || who.DoesDailyChore(random, slot))))
            return;
        guild.Data.m_activityPoints -= cost;
        guild.Ziggurat.Begin(slot.Start, random.For(slot.Number).Seed);
    }

    /// <summary>Ends the inhabitants' fights, which last until the next time slot so that others can see them.</summary>
    private void EndFights(Ziggurat ziggurat, TimeSlot slot, StableRandom random)
    {
        foreach (var player in ziggurat.Data.PlayerActivityData.ToList())
        {
            if (population.Find(player.PlayerID) is { } who && player.m_encounters.Find(fight => fight.IsAttacking) is { } fight
                && fight.m_attackStartTime < slot.Start.ToUnixSeconds())
                EndFight(ziggurat, who, fight, random.For(slot.Number).For(who.Number));
        }
    }

    private void EndFight(Ziggurat ziggurat, Inhabitant who, ZigguratEncounterPlayerSaveData fight, StableRandom random)
    {
        var rules = population.Rules;
        var encounter = ziggurat.Data.GetEncounterSaveData(fight.m_encounterGUID)!;
        var now = TimeHelpers.DateTimeForUnixSeconds(fight.m_attackStartTime).AddMinutes(TimeSlot.MINUTES);
        var usual = habits.m_climbDamage[ziggurat.Data.Stage3Encounter == encounter ? 2 : ziggurat.Data.IsStage2Encounter(encounter.m_encounterGUID) ? 1 : 0];
        var share = usual * (EVEN_STRENGTH + who.Strength) / (2 * EVEN_STRENGTH) * (75 + random.Below(51)) / 100;
        var isLeft = ziggurat.OpenEncounters is [var last] && last == encounter
            && now < TimeHelpers.DateTimeForUnixSeconds(ziggurat.Data.ScheduledEndTime).AddDays(-1);

        // Inhabitants attack only the main enemy.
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
