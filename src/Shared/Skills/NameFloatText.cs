namespace MORV.Shared;

/// <summary>Shows the name and the icon of a skill, an augment or a talent over a fighter.</summary>
public static class NameFloatText
{
    public static void FloatName(this CombatantInstance fighter, int textTID, AppearanceComponent? named)
    {
        if (fighter.Visual is not { } visual || named?.Name == null)
            return;

        var values = new MadlibBlock();
        values.AddArg("TEXT", named.Name);
        visual.FloatText(textTID, iconTID: named.SpriteTID, values: values);
    }
}
