namespace MORV.Client;

/// <summary>The lines of the credits, from top to bottom.</summary>
[CreateETLObjectType("creditssettings")]
public sealed class CreditsSettings : TemplateObject
{
    [ReorderableListField] private readonly List<CreditEntry> m_entries = [];

    public enum CreditEntryType { Spacer, Header, Line }

    public IReadOnlyList<CreditEntry> Entries => m_entries;

    public sealed class CreditEntry : AutoPropertyBase
    {
        private readonly CreditEntryType m_entryType;
        private readonly LocalizationText m_text = new();

        public CreditEntryType EntryType => m_entryType;
        public LocalizationText Text => m_text;
    }
}
