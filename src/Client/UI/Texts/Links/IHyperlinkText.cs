namespace MORV.Client;

/// <summary>A label whose links can be clicked.</summary>
public interface IHyperlinkText
{
    [PublicAPI] string Text { get; set; }
}
