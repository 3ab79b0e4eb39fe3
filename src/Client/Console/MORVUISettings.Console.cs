namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_combatantGreenScreenUITID;

    public int CombatantGreenScreenUITID => m_combatantGreenScreenUITID;
}
