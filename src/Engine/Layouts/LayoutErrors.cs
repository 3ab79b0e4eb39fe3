using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The mistakes in one layout file, each with its line.</summary>
internal sealed class LayoutErrors(string path)
{
    private readonly List<string> m_all = [];

    public IReadOnlyList<string> All => m_all;

    public void Add(string text) => m_all.Add($"{path}.xml: {text}");

    public void Add(XObject at, string text) => Add($"line {LineOf(at)}: {text}");

    public static int LineOf(XObject at) => ((IXmlLineInfo)at).LineNumber;
}
