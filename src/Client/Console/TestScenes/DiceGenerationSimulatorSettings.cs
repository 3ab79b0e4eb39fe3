namespace MORV.Client;

/// <summary>Which die a developer generates, and how many times, to check the results.</summary>
[CreateETLObjectType("dicegenerationsimulatorsettings")]
public sealed class DiceGenerationSimulatorSettings : TemplateObject
{
    [TemplateIDField(typeof(InventoryItemTemplate), Label = "Prototype Die Template")]
    private readonly int m_dieTID;

    private readonly int m_numIterations;

    public int DieTID => m_dieTID;

    public int NumIterations => m_numIterations;
}
