/*
 * Holds two small rows for stats, each setting its own labels and icon. StatChangeItem takes the
 * old and the new number and loads its icon by the name of the stat, while StatItem takes finished
 * texts and leaves the loading to its user.
 */
using Engine;
using Mobu;

namespace Home.HomePvE
{
    /// <summary>How a number of a creature changes.</summary>
    public class StatChangeItem : Component
    {
        public Image imgIcon;
        public Label txtCurStat;
        public Label txtNewStat;

        public void SetValue(string statName, int curValue, int newValue)
        {
            txtCurStat.SafeText(curValue);
            txtNewStat.SafeText(newValue);
            SetIcon(statName);
        }

        /// <summary>
        /// Returns to the caller at the first wait, so the numbers can be there before the icon.
        /// The name is lower-cased for the path: "HP" leads to "item/hp.png".
        /// </summary>
        public async void SetIcon(string statName)
        {
            var path = $"item/{statName.ToLowerInvariant()}.png";
            var sprite = await Locators.AssetDB.GetAsync<Sprite>(MasterAssetDB.FormatAddress(path));
            if (sprite == null)
            {
                Log.Warning("Image is not found, path: " + path);
            }
            imgIcon.SafeSprite(sprite);
        }
    }
}

namespace Home.UpgradeMobu
{
    public class StatItem : Component
    {
        public Image imgIcon;
        public Label txtStatName;
        public Label txtStatValue;

        public void SetData(string statName, string statValue)
        {
            txtStatName.SafeText(statName);
            txtStatValue.SafeText(statValue);
        }

        public void SetIcon(Sprite sprite) => imgIcon.SafeSprite(sprite);
    }
}
