namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_diceDefaultOffscreenRendererTID;

    // For a face that hasn't been determined yet: its entry, and the picture shown in place of the face.
    [TemplateIDField(Required = true)] public int m_unknownDiceFaceEntryTID;
    [TemplateIDField(Required = true)] public int m_combatDieQuestionMarkFaceTID;

    [ReorderableListField] private readonly List<RollVisualization> m_diceVisualizations = [];

    /// <summary>Returns an inactive object from the pool; null if rolls of this type aren't shown.</summary>
    public DiceVisualization? GetDiceVisualization(DiceVisualizationType type) =>
        GameObjectPool.GetFromPool<DiceVisualization>(m_diceVisualizations.Find(row => row.m_type == type)?.m_visualizationTID ?? tid.NULL);

    public sealed class RollVisualization
    {
        public DiceVisualizationType m_type;
        [TemplateIDField(Required = true)] public int m_visualizationTID;
    }
}
