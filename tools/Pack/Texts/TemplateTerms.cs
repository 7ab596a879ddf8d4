/*
 * Walks every XML file under the content folder and looks up each term attribute through
 * TextPass.IndexOf, which records a fault for a key without an English text. The index it returns
 * is dropped here. A file that can't be parsed becomes a fault too, so the files after it are
 * still checked.
 */
using System;
using System.IO;
using System.Linq;
using System.Xml;
using System.Xml.Linq;

namespace Mobu.Pack;

/// <summary>Makes sure that every text that a template names is there.</summary>
public static class TemplateTerms
{
    private const string Attribute = "term";

    public static void Check(string content, TextPass texts, Faults faults)
    {
        foreach (var file in Directory.EnumerateFiles(content, "*.xml", SearchOption.AllDirectories))
        {
            try
            {
                // Takes "term" itself and names such as "title-term", but not "titleterm".
                // SetLineInfo is what gives each fault its line number.
                var terms = XDocument.Load(file, LoadOptions.SetLineInfo).Descendants().Attributes()
                    .Where(attribute => attribute.Name.LocalName == Attribute || attribute.Name.LocalName.EndsWith("-" + Attribute, StringComparison.Ordinal));
                foreach (var term in terms)
                {
                    texts.IndexOf(term.Value, new Place(file, ((IXmlLineInfo)term).LineNumber, term.Name.LocalName));
                }
            }
            catch (XmlException fault)
            {
                faults.Add(file, fault.LineNumber, fault.Message);
            }
        }
    }
}
