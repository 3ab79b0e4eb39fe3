namespace MORV.Shared;

/// <summary>A question with several answers, one of which is rewarded.</summary>
[CreateETLObjectType("adventurecard")]
public sealed class AdventureCardTemplate : CardTemplate
{
    [ReorderableListField] public List<AdventureCardChoice> m_choices = [];
    [ReorderableListField] public List<SKUAmount> m_rewards = [];
    public int m_correctChoiceIndex;

    public AdventureCardChoice? GetChoice(int index) => m_choices.ElementAtOrDefault(index);

    public override BoardAction CreateAction(EventParticipant participant) => new PresentAdventureAction(this);

    public override void Check(ContentReport report)
    {
        if (GetChoice(m_correctChoiceIndex) is null)
            report.Error(this, nameof(m_correctChoiceIndex), $"{m_correctChoiceIndex} isn't the index of one of the {m_choices.Count} choices");
    }

    public sealed class AdventureCardChoice
    {
        public LocalizationText? m_choiceText;
        public LocalizationText? m_outcomeText;

        /// <summary>The hero who is shown giving the answer.</summary>
        [TemplateIDField(typeof(CombatantTemplate))] public int m_combatantTID;

        [TemplateIDField] public int m_dialogueTID;
    }
}
