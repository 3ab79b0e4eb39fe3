namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_reminderUITID;

    public int ReminderUITID => m_reminderUITID;
}
