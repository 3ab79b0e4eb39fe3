namespace MORV.Client;

/// <summary>Only has a time, which makes the sequence last at least until then.</summary>
public sealed class DoNothingStep : SkillSequenceStep;
