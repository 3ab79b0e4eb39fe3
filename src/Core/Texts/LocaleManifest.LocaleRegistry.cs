using System.Collections;

public sealed partial class LocaleManifest
{
    /// <summary>The languages that the game offers, at least one. The first is the default for players whose own language isn't available.</summary>
    public sealed class LocaleRegistry : IEnumerable<LocIsoCode>
    {
        /// <summary>A file with one line, such as "en-US,fr-FR,zh-HK|zh_CN". It can't be changed by updates.</summary>
        public const string LOCALE_REGISTRY_FILE = "LocaleRegistry.txt";

        private LocIsoCode[] m_list = [LocIsoCode.English];

        public LocIsoCode DefaultEntry => m_list[0];

        /// <param name="readFile">Returns the text of a content file, or null if it doesn't exist.</param>
        public static LocaleRegistry FromFile(Func<string, string?> readFile) =>
            readFile(LOCALE_REGISTRY_FILE)?.Trim() is { Length: > 0 } list ? FromList(list) : new();

        public static LocaleRegistry FromList(string list) =>
            FromList([.. LocIsoCode.FromCultureIsoCodeList(list).Where(locale => locale.InternalIsoCode.Length > 0)]);

        public static LocaleRegistry FromList(LocIsoCode[] locales) => locales.Length == 0 ? new() : new() { m_list = locales };

        public LocIsoCode? FindByCultureCode(string code) => Array.Find(m_list, locale => locale.CultureIsoCode == code);

        [PublicAPI]
        public LocIsoCode? FindByIsoCode(string code) => Array.Find(m_list, locale => locale.InternalIsoCode == code);

        public IEnumerator<LocIsoCode> GetEnumerator() => m_list.AsEnumerable().GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
