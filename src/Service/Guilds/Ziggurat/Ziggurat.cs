namespace MORV.Service;

/// <summary>A guild's run through its ziggurat, as it is read and changed within one transaction.</summary>
internal sealed class Ziggurat
{
    /// <summary>Shared damage never brings an enemy below this fraction of its health.</summary>
    private const float LEFT_BY_SHARED_DAMAGE = 0.05f;

    private readonly GuildRepository m_repository;
    private readonly Guild m_guild;
    private readonly List<ZigguratEncounterPlayerSaveData> m_workList = [];
    private string m_stored;

    public Ziggurat(GuildRepository repository, Guild guild)
    {
        m_repository = repository;
        m_guild = guild;
        m_stored = repository.Database.Find<ZigguratRow>(guild.ID)?.Data ?? "{}";
        Data = SerializerBridge.FromJson<CollectedZigguratActivityData>(m_stored)!;
        Settings = Loader.Require<ZigguratSettings>(ZigguratSettings.DefaultTID);
    }

    public CollectedZigguratActivityData Data { get; private set; }
    public ZigguratSettings Settings { get; }

    /// <summary>Counted from 1.</summary>
    public int Stage => Data.Stage2Complete ? 3 : Data.Stage1Complete ? 2 : 1;

    /// <summary>The encounters that can be attacked now.</summary>
    public List<ZigguratEncounterSaveData> OpenEncounters => Data is not { IsActive: true, Stage3Complete: false } ? [] : EncountersOf(Stage).FindAll(
        encounter => !encounter.IsComplete);

    private AssetLoader Loader => m_repository.Transaction.Catalogue.Loader;

    /// <summary>Deletes the run. Its rewards are no longer sent.</summary>
    public void Delete() => Data = new();

    /// <summary>Starts a run with random enemies and waves, and a random effect in stage 2. The enemies are as strong as the players.</summary>
    public void Begin(DateTime now, int seed)
    {
        var random = new Random(seed);
        var count = Math.Max(Settings.Stage1MinEncounterCount, (int)MathF.Ceiling(m_guild.Members.Count * Settings.Stage1EncounterRate));
        var run = new ZigguratActivitySaveData
        {
            m_stage2MetaBuffTID = Settings.GetRandomMetaBuff(random),
            m_startTime = now.ToUnixSeconds(),
            m_modStartTime = now.ToUnixSeconds(),
            m_scheduledEndTime = now.ToUnixSeconds() + (long)Settings.TimeActive,
        };
        Data = new() { m_activityData = run };
        var strength = Settings.FindProgressionIndex(TeamPower());
        run.m_stage1Encounters = [.. Settings.Stage1Encounters.OrderBy(_ => random.Next()).Take(count).Select(encounterTID => Draw(encounterTID, null))];
        run.m_stage2Encounters = [.. Settings.Stage2Encounters.Select(encounterTID => Draw(encounterTID, Data.GetMetaBuff(Loader)))];
        run.m_stage3Encounter = Draw(Settings.Stage3Encounter, null);
        new GuildNews.ZigguratStarted(m_guild, now).Publish(m_repository.Transaction);
        ZigguratMailer.SendStart(m_repository.Transaction, m_guild, Settings);

        ZigguratEncounterSaveData Draw(int encounterTID, ZigguratMetaBuffTemplate? metaBuff)
        {
            var template = Loader.Require<ZigguratEncounterTemplate>(encounterTID);
            var id = new byte[16];
            random.NextBytes(id);
            var encounter = new ZigguratEncounterSaveData(
                template, $"{new Guid(id)}", random.Next(template.Waves.Count), strength, metaBuff);
            if (metaBuff?.BuffType is ZigguratVitalLinkMetaBuff link)
                encounter.AddStatsToPersistedEnemies(link.m_startingStats, MainEnemyOf(encounter));
            return encounter;
        }
    }

    /// <summary>Applies what happens with time: fights are given up, defeated enemies return, the run ends, and its rewards are sent.</summary>
    /// <remarks>Times in the future, which come from a wrong clock, count as long past.</remarks>
    public void BringUpTo(DateTime now)
    {
        if (Data.m_activityData is not { } run)
            return;
        var time = now.ToUnixSeconds();
        foreach (var fight in Data.PlayerActivityData.SelectMany(player => player.m_encounters))
        {
            if (fight.IsAttacking && Math.Abs(time - fight.m_attackStartTime) > Settings.GracePeriod)
                fight.m_attackStartTime = 0;
        }
        if (run.IsActive && !run.Stage2Complete)
            run.m_stage2Encounters.FindAll(encounter => encounter.m_resurrectTime != 0 && encounter.m_resurrectTime <= time).ForEach(Resurrect);
        if (Data.ShouldEnd(now))
            End(run, now);
        if (!run.IsPayoutInProgress)
            return;

        // Wait longer for members who are still fighting, because they may yet do the most damage.
        var isFighting = Data.m_playerActivityData.Exists(player => player.m_encounters.Exists(fight => fight.IsAttacking));
        if (Math.Abs(time - run.m_endedTime) >= (isFighting ? Settings.GracePeriod : Settings.PayoutGracePeriod))
            PayOut(run);
    }

    /// <summary>Returns the fraction of its health that each enemy has left.</summary>
    public Dictionary<int, float> HealthOf(ZigguratEncounterSaveData encounter)
    {
        var health = new Dictionary<int, float>();
        Data.GetCurrentHealthPercentages(encounter.m_encounterGUID, health, m_workList);
        return health;
    }

    /// <summary>Starts a member's fight. If they have started another one before, that is given up.</summary>
    public void Attack(string playerID, ZigguratEncounterSaveData encounter, ZigguratCombatTeam team, DateTime now)
    {
        var player = PlayerOf(playerID);
        player.m_encounters.ForEach(fight => fight.m_attackStartTime = 0);
        player.m_numTimesAttacked++;
        player.GetEncounterData(encounter.m_encounterGUID)!.SetAttacking(now, team);
    }

    /// <summary>Records the result of a fight. It counts regardless of what others did meanwhile, unless the run ended too long ago.</summary>
    /// <param name="lostPerc">The fraction of its health that each enemy has lost, by position.</param>
    /// <param name="lost">The health points that each enemy has lost, by position.</param>
    public void Settle(
        string playerID, string encounterGUID, bool won, IReadOnlyDictionary<int, float> lostPerc, IReadOnlyDictionary<int, long> lost,
        long damageDealt, DateTime now)
    {
        if (Data is not { m_activityData: { } run } || Data.GetEncounterSaveData(encounterGUID) is not { } encounter)
            return;
        if (!run.IsActive && !run.IsPayoutInProgress)
            return;

        // Record damage only for enemies whose wounds persist. The others start each fight unhurt. An enemy that has healed more than it
        // has lost isn't better off than before.
        var kept = lostPerc.Where(entry => encounter.m_positionToHealthPerc.ContainsKey(entry.Key))
            .ToDictionary(entry => entry.Key, entry => Math.Max(entry.Value, 0));
        var record = PlayerOf(playerID).GetEncounterData(encounterGUID)!;
        record.ClearAttacking(now, victory: false, kept, lost, damageDealt);
        ShareDamage(run, encounter, kept);
        if (encounter.IsComplete || !FinishIfBeaten(encounter, won, record))
            return;
        record.m_completeTime = now.ToUnixSeconds();
        encounter.MarkComplete(now);
        OnBeaten(run, encounter, now);
        CompleteStages(run, now);
    }

    /// <summary>For developers: completes a stage, as if the guild had done it.</summary>
    public void Complete(int stage, DateTime now)
    {
        if (Data.m_activityData is not { } run)
            return;
        foreach (var encounter in EncountersOf(stage).Where(encounter => !encounter.IsComplete))
        {
            encounter.MarkComplete(now);
            foreach (var position in encounter.m_positionToHealthPerc.Keys.ToList())
                encounter.SetHealthPercForPosition(position, 0);
        }
        CompleteStages(run, now);
    }

    /// <summary>For developers: ends the run now.</summary>
    public void End(DateTime now)
    {
        if (Data.m_activityData is { IsActive: true } run)
            End(run, now);
    }

    public ZigguratActivityPlayerSaveData PlayerOf(string playerID)
    {
        if (Data.m_playerActivityData.Find(player => player.PlayerID == playerID) is { } known)
            return known;
        var player = new ZigguratActivityPlayerSaveData(playerID);
        Data.m_playerActivityData.Add(player);
        return player;
    }

    public void Store()
    {
        var data = SerializerBridge.ToJson(Data);
        if (data == m_stored)
            return;
        m_stored = data;
        m_repository.Database.InsertOrReplace(new ZigguratRow { GuildID = m_guild.ID, Data = data });
    }

    private static void End(ZigguratActivitySaveData run, DateTime now)
    {
        // Even if nobody has looked until much later, the run has ended on time.
        run.m_endedTime = run.Stage3Complete ? run.m_stage3CompletedTime : Math.Min(now.ToUnixSeconds(), run.m_scheduledEndTime);
        run.m_payoutState = ZigguratRewardPayoutState.InProgress;
    }

    /// <summary>Returns the average power of the players' best teams. Inhabitants don't count: their damage doesn't depend on the enemy.</summary>
    private double TeamPower()
    {
        var powers =
            from member in m_guild.Members
            let session = m_repository.Transaction.FindPlayer(member.PlayerID)?.Session
            where session is not null
            select session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false })
                .Select(hero => hero.CalculatePowerRating(session, session.ItemSaveDatas).Power)
                .OrderDescending().Take(session.GameSettings.MaxTeamSize).Sum();
        return powers.DefaultIfEmpty().Average();
    }

    private List<ZigguratEncounterSaveData> EncountersOf(int stage) => Data.m_activityData is not { } run ? []
        : stage switch { 1 => run.m_stage1Encounters, 2 => run.m_stage2Encounters, _ => run.m_stage3Encounter is { } last ? [last] : [] };

    /// <summary>Returns the position of the main enemy in an encounter. The others only accompany it.</summary>
    private int MainEnemyOf(ZigguratEncounterSaveData encounter) =>
        ZigguratHelper.GetHighlightedCharacterPosition(m_repository.Transaction.World.Population.Rules, encounter);

    /// <summary>
    /// Returns whether the main enemy is defeated. If its remaining health is too low to be seen, it counts as 0. Once it is defeated, the
    /// remaining health of all enemies is added to the damage that the player has done.
    /// </summary>
    private bool FinishIfBeaten(ZigguratEncounterSaveData encounter, bool won, ZigguratEncounterPlayerSaveData record)
    {
        var health = HealthOf(encounter);
        if (!won && health.GetValueOrDefault(MainEnemyOf(encounter), 1) > Settings.DefeatedHealthEpsilon)
            return false;
        foreach (var (position, left) in health)
            record.m_enemyTeamDamageTakenPerc[position] = record.GetDamageTakenForPositionAsPerc(position) + left + Settings.DefeatedHealthEpsilon;
        return true;
    }

    private void OnBeaten(ZigguratActivitySaveData run, ZigguratEncounterSaveData encounter, DateTime now)
    {
        if (!run.m_stage2Encounters.Contains(encounter))
            return;
        var standing = run.m_stage2Encounters.FindAll(other => !other.IsComplete);
        if (Data.GetMetaBuff(Loader)?.BuffType is ZigguratLingeringAfterlifeMetaBuff afterlife && standing.Count > 0)
        {
            encounter.StartRessurectTimer(now, afterlife.ResurrectTime);
        }
        else if (Data.GetMetaBuff(Loader)?.BuffType is ZigguratEmpowermentMetaBuff empowerment && standing.Count <= 2)
        {
            foreach (var other in standing)
            {
                other.AddHealthToPersistedEnemies(empowerment.AdditionalHealth, MainEnemyOf(other));
                other.AddStatsToPersistedEnemies(empowerment.m_addedStats, MainEnemyOf(other));
            }
        }
    }

    private void ShareDamage(ZigguratActivitySaveData run, ZigguratEncounterSaveData encounter, Dictionary<int, float> lostPerc)
    {
        if (!run.m_stage2Encounters.Contains(encounter) || Data.GetMetaBuff(Loader)?.BuffType is not ZigguratVitalLinkMetaBuff link)
            return;
        var pain = lostPerc.GetValueOrDefault(MainEnemyOf(encounter)) * link.m_sharedDamage;
        foreach (var other in run.m_stage2Encounters.Where(other => other != encounter && !other.IsComplete))
        {
            var chief = MainEnemyOf(other);
            if (HealthOf(other).TryGetValue(chief, out var left))
                other.m_positionToHealthPerc[chief] -= Math.Clamp(left - LEFT_BY_SHARED_DAMAGE, 0, pain);
        }
    }

    /// <summary>Restores an encounter to full health. Nobody counts as having defeated it any more.</summary>
    private void Resurrect(ZigguratEncounterSaveData encounter)
    {
        encounter.ClearComplete();
        encounter.ClearRessurectTimer();
        foreach (var position in encounter.m_positionToHealthPerc.Keys.ToList())
            encounter.SetHealthPercForPosition(position, Data.GetTotalDamageTakenAsPerc(encounter.m_encounterGUID, position, m_workList) + 1);
        m_workList.ForEach(record => record.m_completeTime = 0);
    }

    private void CompleteStages(ZigguratActivitySaveData run, DateTime now)
    {
        var time = now.ToUnixSeconds();
        if (!run.Stage1Complete && run.m_stage1Encounters.TrueForAll(encounter => encounter.IsComplete))
        {
            run.m_stage1CompletedTime = time;
            run.m_stage1CompleteRewardsMailed = true;
            TellOfStage(Settings.Stage1CompleteRewards);
        }
        if (run.Stage1Complete && !run.Stage2Complete && run.m_stage2Encounters.TrueForAll(encounter => encounter.IsComplete))
        {
            run.m_stage2CompletedTime = time;
            run.m_stage2CompleteRewardsMailed = true;
            run.m_stage2Encounters.ForEach(encounter => encounter.ClearRessurectTimer());
            TellOfStage(Settings.Stage2CompleteRewards);
        }
        if (run.Stage2Complete && !run.Stage3Complete && run.m_stage3Encounter is { IsComplete: true })
        {
            run.m_stage3CompletedTime = time;
            new GuildNews.ZigguratComplete(m_guild, now).Publish(m_repository.Transaction);
            if (run.IsActive)
                End(run, now);
        }

        void TellOfStage(IReadOnlyList<SKUAmount> rewards)
        {
            new GuildNews.ZigguratStageComplete(m_guild, now).Publish(m_repository.Transaction);
            ZigguratMailer.SendStage(m_repository.Transaction, m_guild, Settings, rewards);
        }
    }

    private void PayOut(ZigguratActivitySaveData run)
    {
        run.m_payoutState = ZigguratRewardPayoutState.None;
        if (run.m_endRewardsMailed)
            return;
        run.m_endRewardsMailed = true;
        run.m_stage3CompleteRewardsMailed = run.Stage3Complete;
        if (run.Stage3Complete)
            ZigguratMailer.SendComplete(m_repository.Transaction, m_guild, Settings, FindBest());
        else if (!run.Stage1Complete)
            ZigguratMailer.SendConsolation(m_repository.Transaction, m_guild, Settings);
    }

    /// <returns>Null if nobody has damaged the last enemy.</returns>
    private string? FindBest()
    {
        List<ZigguratActivityPlayerSaveData> best = [];
        var encounter = Data.Stage3Encounter!;
        ZigguratHelper.GetGuildMembersInHighestDamageOrder(Data, encounter, MainEnemyOf(encounter), [], best);
        return best.FirstOrDefault()?.PlayerID;
    }
}
