namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_diceDefaultOffscreenRendererTID;

    // For a face that hasn't been determined yet: its entry, and the picture shown in place of the face.
    [TemplateIDField(Required = true)] private readonly int m_unknownDiceFaceEntryTID;
    [TemplateIDField(Required = true)] private readonly int m_combatDieQuestionMarkFaceTID;

    [ReorderableListField] private readonly List<RollVisualization?> m_diceVisualizations = [];

    public int DiceDefaultOffscreenRendererTID => m_diceDefaultOffscreenRendererTID;
    public int UnknownDiceFaceEntryTID => m_unknownDiceFaceEntryTID;
    public int CombatDieQuestionMarkFaceTID => m_combatDieQuestionMarkFaceTID;

    /// <summary>Returns an inactive object from the pool; null if rolls of this type aren't shown.</summary>
    public DiceVisualization? GetDiceVisualization(DiceVisualizationType type) =>
        GameObjectPool.GetFromPool<DiceVisualization>(
            m_diceVisualizations.Find(row => row?.VisualizationType == type)?.VisualizationTID ?? tid.NULL);

    public sealed class RollVisualization : AutoPropertyBase
    {
        private readonly DiceVisualizationType m_type;
        [TemplateIDField(Required = true)] private readonly int m_visualizationTID;

        public DiceVisualizationType VisualizationType => m_type;
        public int VisualizationTID => m_visualizationTID;
    }
}
