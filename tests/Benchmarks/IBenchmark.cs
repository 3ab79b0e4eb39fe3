namespace MORV.Tests;

/// <summary>Something that <c>./test bench</c> measures. It is selected by its class's name, or a part of that.</summary>
public interface IBenchmark
{
    /// <summary>Prints its figures with <see cref="Figures.Print"/>.</summary>
    void Run();
}
