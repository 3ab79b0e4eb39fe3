namespace MORV.Client;

/// <summary>Marks a time: the sequence lasts at least until then.</summary>
public sealed class DoNothingStep : SkillSequenceStep;
