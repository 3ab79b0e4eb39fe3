namespace MORV.Tests;

/// <summary>
/// A paused battle of three against three dummies, who have 100 health, 20 attack, 20 defence and no element. Actions are written as in a
/// file, but "Damage" is enough for DamageSkillAction. They aim at the primary targets unless they say otherwise.
/// </summary>
internal sealed class SkillBench
{
    private readonly TestTemplates m_templates = new(TestContent.Library);

    public SkillBench(int seed = 7)
    {
        var dummy = m_templates.Read<CombatantTemplate>("""{ "m_stats": { "m_playerEvaluatorTID": "stats/tables/hero" } }""").TID;
        CombatTeam Side() => new([dummy, dummy, dummy], minimumRank: true);

        Battle = new CombatInstance(Skirmish.NewSession(seed, m_templates), new CombatPhaseInitInfo
        {
            PlayerTeam = Side(), EnemyTeam = new SimpleCombatTeamSequence(Side()), Owner = DebugEncounterOwner.Instance,
        });
        Battle.Update();
    }

    public CombatInstance Battle { get; }
    public CombatantInstance Hero => Battle.AllCombatants[0];
    public CombatantInstance Foe => Foes[0];
    public List<CombatantInstance> Foes => Battle.AllCombatants[3..];
    public long Draws => Battle.RNG.UseCount;

    public static string Action(string kind, string fields = "") => $$"""
        { "$type": "{{kind}}{{(kind.EndsWith("Action") ? "" : "SkillAction")}}",
          {{(fields.Contains("m_actionTargets") ? "" : "'m_actionTargets': 'PrimaryTargets',")}} {{fields}} }
        """;

    public static string Damage(int percent, string fields = "") =>
        Action("Damage", $"m_statTID: 'stats/attack', m_scalarList: [{percent}], {fields}");

    public static string Apply(string effect, int turns, string fields = "") =>
        Action("ApplyAugment", $"m_augmentTID: 'augments/{effect}', m_turnCountList: [{turns}], {fields}");

    public static int Turns(CombatantInstance holder, string effect) =>
        holder.Augments.Where(augment => augment.AugmentTID == TestContent.Id("augments/" + effect))
            .Sum(augment => augment.RemainingDuration);

    public T Read<T>(string json, string? path = null) where T : TemplateObject => m_templates.Read<T>(json, path);

    /// <summary>Lets the hero use these actions on the first foe.</summary>
    public SkillSequenceStepPlayer Use(params string[] actions) => Use(Hero, [Foe], actions);

    public SkillSequenceStepPlayer Use(CombatantInstance caster, List<CombatantInstance> targets, params string[] actions)
    {
        var player = Begin(caster, targets, actions);
        player.ExecuteToEnd();
        return player;
    }

    public SkillSequenceStepPlayer Begin(CombatantInstance caster, List<CombatantInstance> targets, params string[] actions)
    {
        var skill = new RuneSkillInstance(Read<SkillTemplate>($"{{ m_actions: [{string.Join(',', actions)}] }}"), Battle);
        var aimed = new CombatTargetData(caster);
        aimed.SetTargets(targets, CombatTargetSelector.PrimaryTargets);
        aimed.SetTargets(targets, CombatTargetSelector.DiceTargets);
        return CombatHelpers.CreatePlayer(skill, new EventParticipant(Battle.GameSession, aimed, new SkillDamageRecord()));
    }

    public void Give(CombatantInstance holder, string effect, int turns = 2, int times = 1)
    {
        for (var i = 0; i < times; i++)
            holder.ApplyAugment(Hero, Battle.GameSession.Loader.Require<AugmentTemplate>(TestContent.Id("augments/" + effect)),
                turns);
    }

    public void Set(CombatantInstance fighter, int health, int shields = 0)
    {
        fighter.StatsContainer!.AddHealth(health - fighter.CurrentHealth);
        fighter.StatsContainer.AddShields(shields - fighter.TotalShields);
    }
}
