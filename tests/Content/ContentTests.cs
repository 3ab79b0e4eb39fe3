[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace MORV.Tests;

public sealed class ContentTests
{
    public static TheoryData<string> Rules =>
        [.. Picked.From<IContentRule>(typeof(IContentRule).Assembly).Select(rule => rule.GetType().Name)];

    [Theory]
    [MemberData(nameof(Rules))]
    public void Content_keeps_the_rule(string rule)
    {
        using var app = App.Headless(new() { Content = Repository.Content });
        ClientStart.Prepare(TestContent.Library.Index, Repository.Art);
        var report = new ContentReport(TestContent.Library);

        Picked.From<IContentRule>(typeof(IContentRule).Assembly).Single(it => it.GetType().Name == rule).Check(TestContent.Library, report);

        Assert.True(report.Errors is [], string.Join('\n', report.Errors));
    }
}
