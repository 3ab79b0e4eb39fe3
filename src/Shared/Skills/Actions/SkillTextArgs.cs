namespace MORV.Shared;

/// <summary>Writes one action's values into the arguments of a description, under keys like "Action[0].param2".</summary>
public readonly struct SkillTextArgs(GameSession session, ProgressionSaveData? progress, Dictionary<string, object> args,
    int actionIndex, string prepend)
{
    public ProgressionSaveData? Progress => progress;

    /// <summary>A number or a text; nothing for null.</summary>
    public void Add(string name, object? value)
    {
        if (value != null)
            args[$"{prepend}Action[{actionIndex}].{name}"] = value;
    }

    public void AddText(string name, string? key) => Add(name, key == null ? null : (LocalizationText)key);

    public void AddPercent(string name, float fraction) => Add(name, CombatEquations.Round(fraction * 100));

    public void AddYesNo(string name, bool value) => AddText(name, value ? "SKILL_YES" : "SKILL_NO");

    public void AddTargets(string name, CombatTargetSelectionFlags groups) => AddText(name, groups switch
    {
        CombatTargetSelectionFlags.Caster => "SKILL_TARGETS_CASTER",
        CombatTargetSelectionFlags.PrimaryTargets => "SKILL_TARGETS_PRIMARY",
        CombatTargetSelectionFlags.SecondaryTargets => "SKILL_TARGETS_SECONDARY",
        CombatTargetSelectionFlags.DiceTargets => "SKILL_TARGETS_DICE",
        _ => null,
    });

    /// <summary>The name that a player knows the template by.</summary>
    public void AddTemplate(string name, int tid) => Add(name, session.Loader.LoadAsset<TemplateObject>(tid) switch
    {
        null => null,
        DescriptorTemplate descriptor => descriptor.m_displayName,
        IHasAppearance shown => shown.Appearance?.m_name,
        var other => (object?)other.name,
    });
}
