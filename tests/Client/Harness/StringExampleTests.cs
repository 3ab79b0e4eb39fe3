namespace MORV.ExampleTests;

/// <summary>Shows how to write a test with a table of cases.</summary>
public class StringExampleTests
{
    [Theory]
    [InlineData("Hello", "Hello")]
    [InlineData("Hello There", "HelloThere")]
    [InlineData("Hello there! How are you?", "Hellothere!Howareyou?")]
    [InlineData("Hello      there!      How     are      you?", "Hellothere!Howareyou?")]
    public void TestRemoveWhiteSpaces(string text, string expected) => Assert.Equal(expected, SomeAlgorithms.RemoveWhiteSpaces(text));
}
