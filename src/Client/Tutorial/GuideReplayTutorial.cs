/*
 * Shows two places in order: where to begin, and the button to press there. OnBeforeShow passes
 * the tutorial id to Setup, which picks a text or an icon for the start and an icon for the end;
 * SetupGuide then hides the templates and puts the chosen two into their holders. The templates
 * themselves are moved, not copied, so each guide has to hide what the last one left.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Shows who declined a tutorial where it can be played later: first one place, then the button there.</summary>
public class GuideReplayTutorial : BaseUIView
{
    /// <summary>
    /// Keep this in step with the switch in Setup: an id added only here passes IsShowReplayGuide
    /// but sets up no guide.
    /// </summary>
    public static readonly List<string> supportTutorialIds =
    [
        TutorialId.tutorialCombat4, TutorialId.tutorialRune, TutorialId.tutorialCharm, TutorialId.tutorialTeam, TutorialId.tutorialCraft, TutorialId.tutorialPvpPractice,
    ];

    public Label txtLocationGuide;
    public List<ReplayLocation> locationTemplates = [];
    public SceneObject startLocationHolder;
    public SceneObject endLocationHolder;

    public static bool IsShowReplayGuide(string tutorialId) => supportTutorialIds.Contains(tutorialId);

    public void Setup(string tutorialId)
    {
        // An id without a case, null included, leaves the view as it was.
        switch (tutorialId)
        {
            case TutorialId.tutorialCombat4:
                SetupGuide(I2L.adventure_mode, null, GuideIcon.replayTutorialPveButton);
                break;
            case TutorialId.tutorialRune or TutorialId.tutorialCharm:
                SetupGuide(I2L.choose_one_mobu, null, GuideIcon.replayTutorialButton);
                break;
            case TutorialId.tutorialTeam:
                SetupGuide("", GuideIcon.teamButton, GuideIcon.replayTutorialButton);
                break;
            case TutorialId.tutorialCraft:
                SetupGuide("", GuideIcon.craftButton, GuideIcon.replayTutorialButton);
                break;
            case TutorialId.tutorialPvpPractice:
                SetupGuide(I2L.arena_mode, null, GuideIcon.replayTutorialButton);
                break;
        }
    }

    /// <summary>
    /// A text wins over startLocationId, which is looked up only if the text is empty:
    /// tutorialCombat4 shows a text, tutorialTeam the team button.
    /// </summary>
    public void SetupGuide(string startLocationTxt, string startLocationId, string endLocationId)
    {
        HideAll();
        txtLocationGuide.SafeText(startLocationTxt);
        Show(string.IsNullOrEmpty(startLocationTxt) ? GetReplayLocation(startLocationId) : txtLocationGuide.Owner, startLocationHolder);
        Show(GetReplayLocation(endLocationId), endLocationHolder);
    }

    /// <summary>
    /// Gives null if no template has the id, and Show then moves nothing.
    /// </summary>
    public SceneObject GetReplayLocation(string locationId) => locationTemplates.FirstOrDefault(template => template.guideIcon == locationId)?.view;

    public void HideAll()
    {
        locationTemplates.ForEach(template => template.view.SafeActive(false));
        txtLocationGuide.SafeActive(false);
    }

    protected override void OnBeforeShow(object initData)
    {
        base.OnBeforeShow(initData);
        Setup((initData as ViewData)?.tutorialId);
    }

    private static void Show(SceneObject location, SceneObject holder)
    {
        location.SafeActive(true);
        // The place takes its position from the holder instead of staying where it was on the
        // screen.
        location?.Transform.SetParent(holder.Transform, keepWorldPlace: false);
    }

    public static class GuideIcon
    {
        /// <summary>
        /// GetReplayLocation compares these strings with the guideIcon of each template, so a
        /// change here needs the same change there.
        /// </summary>
        public const string craftButton = "button_craft";
        public const string teamButton = "button_team";
        public const string replayTutorialButton = "button_replay_tutorial";
        public const string replayTutorialPveButton = "button_replay_tutorial_pve";

        public static readonly string[] guideIcons = [craftButton, teamButton, replayTutorialButton, replayTutorialPveButton];
    }

    public class ReplayLocation
    {
        public string guideIcon;
        public SceneObject view;
    }

    public class ViewData
    {
        public string tutorialId;
    }
}
