namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_boardDiceVisualizationTID;
    [TemplateIDField(Required = true)] public int m_combatDiceVisualizationTID;

    public int GetDiceVisualization(DiceVisualizationType type) => type switch
    {
        DiceVisualizationType.NONE => tid.NULL,
        DiceVisualizationType.COMBAT => m_combatDiceVisualizationTID,
        _ => m_boardDiceVisualizationTID,
    };
}
