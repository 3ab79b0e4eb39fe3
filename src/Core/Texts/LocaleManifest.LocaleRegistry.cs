using System.Collections;

public sealed partial class LocaleManifest
{
    /// <summary>The languages that the game offers; never none. The first is for everybody whose own isn't among them.</summary>
    public sealed class LocaleRegistry : IEnumerable<LocIsoCode>
    {
        /// <summary>One line, as "en-US,fr-FR,zh-HK|zh_CN". It comes with the game, never with an update.</summary>
        public const string LOCALE_REGISTRY_FILE = "LocaleRegistry.txt";

        private LocIsoCode[] m_list = [LocIsoCode.English];

        public LocIsoCode DefaultEntry => m_list[0];

        /// <param name="readFile">Gives the text at a path of the content; null: there is none.</param>
        public static LocaleRegistry FromFile(Func<string, string?> readFile) =>
            readFile(LOCALE_REGISTRY_FILE)?.Trim() is { Length: > 0 } list ? FromList(list) : new();

        public static LocaleRegistry FromList(string list) =>
            FromList([.. LocIsoCode.FromCultureIsoCodeList(list).Where(locale => locale.InternalIsoCode.Length > 0)]);

        public static LocaleRegistry FromList(LocIsoCode[] locales) => locales.Length == 0 ? new() : new() { m_list = locales };

        public LocIsoCode? FindByCultureCode(string code) => Array.Find(m_list, locale => locale.CultureIsoCode == code);

        public LocIsoCode? FindByIsoCode(string code) => Array.Find(m_list, locale => locale.InternalIsoCode == code);

        public IEnumerator<LocIsoCode> GetEnumerator() => m_list.AsEnumerable().GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
