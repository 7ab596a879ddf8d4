using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu.Tutorial;

/// <summary>A tutorial as the game data describe it.</summary>
public class TutorialConfig
{
    /// <summary>For one that is played again.</summary>
    public bool hidePopupsOnStart;
    public bool sendComplete = true;
    public List<TutorialStep> steps = [];

    [JsonIgnore] public TutorialInfo info;

    public virtual void Preprocess(TutorialInfo tutorialInfo)
    {
        info = tutorialInfo;
        for (var i = 0; i < steps.Count; i++)
        {
            steps[i].index = i;
        }
    }
}

public static class TutorialInfoExt
{
    /// <summary>Tutorials without a text of their own play this one.</summary>
    private const string FirstText = "first_tutorial_1";

    public static TutorialConfig GetConfig(this TutorialInfo info)
    {
        var texts = Locators.DataSystem.Get<RawTextInfos>();
        if ((texts.Get(info.id) ?? texts.Get(FirstText))?.text is not { Length: > 0 } text)
        {
            return null;
        }
        var config = JsonConvert.DeserializeObject<TutorialConfig>(text);
        config?.Preprocess(info);
        return config;
    }
}
