using System;
using Engine;

namespace UIManagement.Helper
{
    /// <summary>Catches the pointer and shows nothing.</summary>
    public class NonDrawingGraphic : HitArea;
}

namespace UIManagement
{
    using UIManagement.Helper;

    /// <summary>Lies just below the top view of a layer, dims what is behind it and catches the pointer there.</summary>
    public class UIFader : Component
    {
        public Image imgFader;
        public NonDrawingGraphic nonDrawingGraphic;

        /// <summary>The blurred picture of the screen does the dimming.</summary>
        public bool enableBlur;

        private Color _color = Color.Black.WithAlpha(.5f);

        /// <summary>Told whether the dimming is seen.</summary>
        public event Action<bool> OnFaderChange;

        public bool IsShowing => imgFader.Owner.ActiveInHierarchy;

        public Color Color => _color;

        public bool raycastTarget
        {
            get => nonDrawingGraphic.TakesHits;
            set => nonDrawingGraphic.TakesHits = value;
        }

        public void SetAlpha(float alpha)
        {
            _color = imgFader.Color.WithAlpha(alpha);
            if (!enableBlur)
            {
                imgFader.Color = _color;
            }
            Show();
        }

        public void Show() => Switch(_color.A > 0, _color.A <= 0);

        public void Hide() => Switch(false, false);

        public void SetActive(bool isActive)
        {
            if (isActive)
            {
                Show();
            }
            else
            {
                Hide();
            }
        }

        public void ProcceedFaderButton(bool tapToClose, Action onTapFader)
        {
            // One of the two lies there, whether it is seen or not.
            foreach (var shade in (SceneObject[])[imgFader.Owner, nonDrawingGraphic.Owner])
            {
                var button = shade.GetOrAdd<Button>();
                (button.ShowsState, button.Interactable) = (false, tapToClose);
                button.Click.Remove(onTapFader);
                if (tapToClose)
                {
                    button.Click.Add(onTapFader);
                }
            }
        }

        private void Switch(bool dims, bool catches)
        {
            imgFader.Owner.Active = dims;
            nonDrawingGraphic.Owner.Active = catches;
            OnFaderChange?.Invoke(dims);
        }
    }
}
