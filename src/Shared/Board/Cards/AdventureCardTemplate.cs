namespace MORV.Shared;

/// <summary>A question with several answers, one of which is rewarded.</summary>
[CreateETLObjectType("adventurecard")]
public sealed class AdventureCardTemplate : CardTemplate
{
    [ReorderableListField] private readonly List<AdventureCardChoice> m_choices = [];
    [ReorderableListField] private readonly List<SKUAmount> m_rewards = [];
    private readonly int m_correctChoiceIndex;

    public IReadOnlyList<AdventureCardChoice> Choices => m_choices;
    public IReadOnlyList<SKUAmount> Rewards => m_rewards;
    public int CorrectChoiceIndex => m_correctChoiceIndex;

    public AdventureCardChoice? GetChoice(int index) => m_choices.ElementAtOrDefault(index);

    public override BoardAction CreateAction(EventParticipant participant) => new PresentAdventureAction(this);

    public override void Check(ContentReport report)
    {
        if (GetChoice(m_correctChoiceIndex) is null)
            report.Error(this, nameof(m_correctChoiceIndex), $"{m_correctChoiceIndex} isn't the index of one of the {m_choices.Count} choices");
    }

    public sealed class AdventureCardChoice : AutoPropertyBase
    {
        private readonly LocalizationText? m_choiceText;
        private readonly LocalizationText? m_outcomeText;

        /// <summary>The hero who is shown giving the answer.</summary>
        [TemplateIDField(typeof(CombatantTemplate))] private readonly int m_combatantTID;

        [TemplateIDField] private readonly int m_dialogueTID;

        public LocalizationText? ChoiceText => m_choiceText;
        public LocalizationText? OutcomeText => m_outcomeText;
        public int CombatantTID => m_combatantTID;
        public int DialogueTID => m_dialogueTID;
    }
}
