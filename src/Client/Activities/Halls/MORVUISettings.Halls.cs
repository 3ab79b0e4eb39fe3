namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_twilightHallsCharacterSelectionUITID;

    public int TwilightHallsCharacterSelectionUITID => m_twilightHallsCharacterSelectionUITID;
}
