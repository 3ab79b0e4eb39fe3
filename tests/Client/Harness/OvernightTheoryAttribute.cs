namespace MORV.Tests;

/// <summary>Cases that take very long. They run only with <c>./test client Overnight</c>; their names must hold that word.</summary>
public sealed class OvernightTheoryAttribute : TheoryAttribute
{
    private const string WORD = "Overnight";

    public OvernightTheoryAttribute() => Skip = Environment.GetEnvironmentVariable("MORV_TEST_WORD") == WORD ? null : $"./test client {WORD}";
}
