namespace MORV.Shared;

/// <summary>Adds the values of an action to the arguments of a description, with keys such as "Action[0].param2".</summary>
public readonly struct SkillTextArgs(GameSession session, ProgressionSaveData? progress, Dictionary<string, object> args,
    int actionIndex, string prepend)
{
    public ProgressionSaveData? Progress => progress;

    public LocSettings Texts => session.LocSettings;

    /// <summary>Adds a number or a text. Null is ignored.</summary>
    public void Add(string name, object? value)
    {
        if (value != null)
            args[$"{prepend}Action[{actionIndex}].{name}"] = value;
    }

    public void AddPercent(string name, float fraction) => Add(name, CombatEquations.Round(fraction * 100));

    public void AddYesNo(string name, bool value) => Add(name, value ? Texts.BoolTrueText : Texts.BoolFalseText);

    public void AddTargets(string name, CombatTargetSelectionFlags groups) => Add(name, Texts.GetSelectionFlagText(groups));

    /// <summary>Adds the template's name as players see it.</summary>
    public void AddTemplate(string name, int tid) => Add(name, session.Loader.LoadAsset<TemplateObject>(tid) switch
    {
        null => null,
        DescriptorTemplate descriptor => descriptor.DisplayName,
        IHasAppearance shown => shown.Appearance?.Name,
        var other => (object?)other.name,
    });
}
