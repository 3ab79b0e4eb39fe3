namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_diceDefaultOffscreenRendererTID;

    // A face that isn't drawn yet: its tile, and the picture that stands for it.
    [TemplateIDField(Required = true)] public int m_unknownDiceFaceEntryTID;
    [TemplateIDField(Required = true)] public int m_combatDieQuestionMarkFaceTID;

    [ReorderableListField] private readonly List<RollVisualization> m_diceVisualizations = [];

    /// <summary>From the pool, switched off. Null: rolls of this kind aren't shown.</summary>
    public DiceVisualization? GetDiceVisualization(DiceVisualizationType type) =>
        GameObjectPool.GetFromPool<DiceVisualization>(m_diceVisualizations.Find(row => row.m_type == type)?.m_visualizationTID ?? tid.NULL);

    public sealed class RollVisualization
    {
        public DiceVisualizationType m_type;
        [TemplateIDField(Required = true)] public int m_visualizationTID;
    }
}
