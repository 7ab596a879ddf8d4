/*
 * Asks by a confirm popup and, on a yes, looks the tutorial up by its id and hands it to
 * TutorialManager; an id that isn't in the data only logs an error.
 */
using Engine;
using Mobu.Tutorial;
using UIManagement;

namespace Mobu;

/// <summary>Plays a tutorial again, after a question.</summary>
public class TutorialButton : Component
{
    public string tutorialId;

    /// <summary>The own one unless a template says otherwise.</summary>
    public Button button;

    public static string[] TutorialIds => TutorialId.tutorialIds;

    public void OnClick() =>
        UIManager.ShowConfirmPopup(I2L.notice, TutorialTrigger.Question(tutorialId), false, I2L.play, isConfirmed =>
        {
            if (!isConfirmed)
            {
                return;
            }
            if (Locators.DataSystem.Get<TutorialInfos>().Get(tutorialId) is { } info)
            {
                // The manager then passes over steps not marked as required, and doesn't close the
                // panels opened since.
                TutorialManager.instance.StartTutorial(info, onlyRequiredSteps: true);
            }
            else
            {
                Log.Error("Tutorial", "No tutorial found with id: " + tutorialId);
            }
        });

    protected override void Created()
    {
        button ??= Get<Button>();
        button.SetClickListener(OnClick);
    }
}
