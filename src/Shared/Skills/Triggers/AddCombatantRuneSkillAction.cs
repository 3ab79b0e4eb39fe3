namespace MORV.Shared;

/// <summary>Gives the caster a rune that lasts until the caster dies. Heroes and enemies get different ones.</summary>
public sealed class AddCombatantRuneSkillAction : SkillAction
{
    public const string PLAYER_RUNE_GDS_NAME = "param1";
    public const string ENEMY_RUNE_GDS_NAME = "param2";

    [TemplateIDField(typeof(RuneTemplate)), DataSheetField(PLAYER_RUNE_GDS_NAME)] public int m_playerRuneTID;
    [TemplateIDField(typeof(RuneTemplate)), DataSheetField(ENEMY_RUNE_GDS_NAME)] public int m_enemyRuneTID;

    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context.Caster is not { Combat: not null } carrier)
            return;

        var runeTID = carrier.OriginalTeam == CombatTeamID.Player ? m_playerRuneTID : m_enemyRuneTID;
        if (context.Session.Loader.LoadAsset<RuneTemplate>(runeTID) is { } rune)
            context.Combat.RegisterCombatantRune(carrier, rune, CombatTeamID.Invalid);
    }
}
