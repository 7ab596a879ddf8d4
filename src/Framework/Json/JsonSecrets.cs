using System;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Core;

public static class JsonSecrets
{
    /// <summary>For what leaves the program: takes out all members whose names are secret, however deep they lie.</summary>
    public static JToken WithoutSecrets(this JToken json, Func<string, bool> isSecret)
    {
        foreach (var member in (json as JContainer)?.DescendantsAndSelf().OfType<JProperty>().Where(member => isSecret(member.Name)).ToList() ?? [])
        {
            member.Remove();
        }
        return json;
    }
}
