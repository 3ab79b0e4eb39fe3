namespace MORV.Tests;

/// <summary>Marks tests that take very long. They run only with <c>./test client Overnight</c>, so their names must contain that word.</summary>
public sealed class OvernightTheoryAttribute : TheoryAttribute
{
    private const string WORD = "Overnight";

    public OvernightTheoryAttribute() => Skip = Environment.GetEnvironmentVariable("MORV_TEST_WORD") == WORD ? null : $"runs only with ./test client {WORD}";
}
